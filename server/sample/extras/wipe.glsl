vec4 transition(vec2 uv) { return mix(getToColor(uv), getFromColor(uv), smoothstep(progress * 1.2 - 0.2, progress * 1.2, uv.y)); }
