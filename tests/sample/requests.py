"""Computes tests/sample/requests.json: signed requests as the client must send them, and broken ones.

It shares nothing with the client or the sample server, so it settles who of the two is wrong.
Run it from the project's root when keys.json changes:  python3 tests/sample/requests.py
"""
import base64, hashlib, json, urllib.parse, zlib

KEYS = json.load(open("sample/keys.json"))
HOST = "10.1.2.3:8080"
PARAMETERS = "phpp=WP8&phpl=EN&pvc=1.2.0&pvb=2013-07-31+20%3a30%3a00"
COMMON = {"pvpNewVersion": "1", "OpenCardChip": "1"}


def md5(text):
    return hashlib.md5(text.encode()).hexdigest()


def signed(operation, number, player="", host=HOST, salt=KEYS["salt"]):
    signature = md5(salt + md5(host + player) + str(number))
    return f"{operation}&v={number}&{PARAMETERS}&encrypt={signature}"


def packed(query, fields, filler="X4Y7", key=KEYS["bodyKey"]):
    text = json.dumps({"mzsg": query, **fields}, separators=(",", ":"), ensure_ascii=False)
    z = "Q2W3E" + str(len(filler)) + filler + base64.b64encode(zlib.compress(text.encode(), 9)).decode()
    return urllib.parse.urlencode({"z": z, "b": md5(z + key)})


def request(name, path, number, fields={}, player="", complaint="", common=COMMON, body=None, **how):
    query = signed(path.split("?")[1], number, player, **{k: v for k, v in how.items() if k in ("host", "salt")})
    form = {**fields, **common}
    body = packed(query, form, **{k: v for k, v in how.items() if k in ("filler", "key")}) if body is None else body
    return {"name": name, "path": "/" + path.split("?")[0], "query": query, "fields": form, "body": body,
            "complaint": complaint}


passport = {"Udid": "00:00:00:00:00:00", "time": "1700000000", "UserName": "guest70001", "Origin": "WP8",
            "key": md5("sample passport 70001 1700000000"), "Password": "70001", "Devicetoken": ""}
profile = {"hallOpen": "true"}
me = "1001"

requests = [
    request("login", "login.php?do=PassportLogin", 4711, passport),
    request("profile", "user.php?do=GetUserinfo", 4712, profile, filler="8letters"),
    request("an overtaken request", "login.php?do=cdnurl", 4714, player=me),
    request("the one that overtook it", "aacrole.php?do=getUrl", 4713, player=me, filler="1"),
    request("texts beyond ASCII", "test.php?do=Echo", 4715, {"Text": "Grüße, 月狐 & +1 100%"}, me),
    request("a number again", "login.php?do=cdnurl", 4714, player=me, complaint="came before"),
    request("an old number", "login.php?do=cdnurl", 1001, player=me, complaint="after 4715"),
    request("without the player", "login.php?do=cdnurl", 4716, complaint="without the player's id"),
    request("another player", "login.php?do=cdnurl", 4717, player="1002", complaint="signature"),
    request("another salt", "login.php?do=cdnurl", 4718, player=me, salt="k7", complaint="signature"),
    request("host with a scheme", "login.php?do=cdnurl", 4719, player=me, host="http://" + HOST, complaint="signature"),
    request("another body key", "login.php?do=cdnurl", 4720, player=me, key="1", complaint="does not sign"),
    request("lacks a common field", "login.php?do=cdnurl", 4721, player=me, common={"pvpNewVersion": "1"},
            complaint="OpenCardChip"),
    request("lacks a field", "user.php?do=GetUserinfo", 4722, player=me, complaint='"hallOpen" is missing'),
    request("has a strange field", "login.php?do=cdnurl", 4723, {"Uid": "1"}, me, complaint='"Uid" is unknown'),
    request("not packed", "login.php?do=cdnurl", 4724, player=me, body="Uid=1", complaint='"z" and "b"'),
    request("no answer yet", "moon.php?do=Land", 4725, player=me, complaint="write sample/answers/moon.php/Land.json"),
    request("leads out of the folder", "../secret.php?do=a/b", 4726, player=me, complaint="unusual name"),
    request("a new start", "login.php?do=PassportLogin", 1001, passport),
    request("not signed in yet", "user.php?do=GetUserinfo", 1002, profile),
    request("the version, before any host is known", "nbapi.php?do=GetVersion", 1003,
            {"name": "SAMPLE-EN", "pform": "android"}, host=""),
]
with open("tests/sample/requests.json", "w") as file:
    json.dump({"host": HOST, "requests": requests}, file, indent=1, ensure_ascii=False)
    file.write("\n")
