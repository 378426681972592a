export { EffectTools } from "./effect-tools";
export { EffectsPanel } from "./effects-panel";
