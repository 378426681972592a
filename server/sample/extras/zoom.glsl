vec4 transition(vec2 uv) { vec2 near = 0.5 + (uv - 0.5) * (1.0 - 0.6 * progress); return mix(getFromColor(near), getToColor(uv), smoothstep(0.4, 1.0, progress)); }
