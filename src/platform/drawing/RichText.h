#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "platform/drawing/Geometry.h"

// Markup broken into lines and measured: a text in several colours and sizes, with pictures and links. It
// understands a small part of HTML:
//
//   <font color="#aaaaaa" size="18" face="title">  <b>  <i>  <u>  <br>  <p align="right">
//   <a href="card:12">  <img src="Imgs/Icons/sun" width="24" height="24">
//
// Sizes are in units and line breaks count. Whatever is wrong in the markup, the text is there. Nothing is
// loaded but pictures of the client's own.
struct RichText {
  struct Style {  // of what the markup leaves open
    int size = 24;
    Color color, linkColor;
    float letterScale = 1;  // of all letters, those included whose size the markup gives
  };
  struct Piece {
    Rect area;         // from the text's upper left corner; y grows upward, so it is below 0
    std::string text;  // empty for a picture
    std::string picture;
    std::string font;
    float size = 0;  // letter height
    Color color;
    bool underlined = false;
    int link = -1;  // in `links`
  };

  RichText(std::string_view markup, float lineWidth, const Style& style);

  std::vector<Piece> pieces;  // a line's letters of one look are one piece
  std::vector<std::string> links;
  float height = 0;
};
