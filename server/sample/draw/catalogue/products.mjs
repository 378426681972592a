/** Things for sale in the sample network. */
// biome-ignore format: a table with one row for each
export const PRODUCTS = [
  ["bowl", "Turquoise ceramic bowl", "کاسه‌ی سرامیکی فیروزه‌ای"],
  ["rug", "Hand-knotted rug", "قالیچه‌ی دست‌باف"],
  ["headphones", "Wireless headphones", "هدفون بی‌سیم"],
  ["shoes", "Canvas sneakers", "کفش کتانی"],
  ["lamp", "Bedside lamp", "چراغ کنار تخت"],
  ["teaset", "Porcelain tea set", "سرویس چای‌خوری چینی"],
  ["backpack", "Everyday backpack", "کوله‌پشتی روزمره"],
  ["ring", "Gold ring with a sparkling stone", "انگشتر طلا با نگین درخشان"],
].map(([thing, en, fa], i) => ({
  id: `g${String(i + 1).padStart(2, "0")}`,
  job: { scene: "products/product", seed: 1, options: { thing }, width: 840, height: 840 },
  subject: { en, fa },
}));
