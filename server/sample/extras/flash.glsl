vec4 transition(vec2 uv) { float white = 1.0 - abs(2.0 * progress - 1.0); return mix(progress < 0.5 ? getFromColor(uv) : getToColor(uv), vec4(1.0), white * white); }
