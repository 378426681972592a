vec4 transition(vec2 uv) { return fract(uv.y * 9.0 + uv.x) < progress ? getToColor(uv) : getFromColor(uv); }
