#include "net/Ask.h"

Task<GameServer::Response> Ask(const Component* asker, std::string operation, Form form,
                               Booking<GameServer::Response> book) {
  return ask::Pressed<GameServer::Response>(
      asker ? *asker : GameServer::Instance(), asker, operation,
      [&] { return GameServer::Request(operation, std::move(form)); }, std::move(book));
}

Task<RestServiceClient::Response> Ask(const Component* asker, IndepService& service, std::string api,
                                      ServiceData data, Booking<RestServiceClient::Response> book) {
  return ask::Pressed<RestServiceClient::Response>(
      asker ? *asker : GameServer::Instance(), asker, service.ServerHost + api,
      [&] { return service.Post(api, std::move(data.json)); }, std::move(book));
}
