vec4 transition(vec2 uv) { float x = uv.x + progress; return x < 1.0 ? getFromColor(vec2(x, uv.y)) : getToColor(vec2(x - 1.0, uv.y)); }
