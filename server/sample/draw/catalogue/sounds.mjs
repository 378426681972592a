/** The music of the sample network: the song that plays it, its names and the scene on its cover. */
// biome-ignore format: a table with one row for each
export const SOUNDS = [
  ["orchard", "Pomegranate Orchard", "باغ انار", "Mahan Santur", "ماهان سنتور", { scene: "food/food", options: { dish: "pomegranates" } }],
  ["rain", "Rainy Desk", "میز بارانی", "Lofi Navid", "لوفای نوید", { scene: "glass/rain", seed: 9 }],
  ["tide", "Slow Tide", "جزر و مد", "Darya Sound", "دریا ساوند", { scene: "sea/open", seed: 14, options: { time: "dawn" } }],
  ["bazaar", "Copper Bazaar", "بازار مسگرها", "Oud & Daf", "عود و دف", { scene: "evenings/bazaar", seed: 5 }],
  ["drive", "Night Highway", "بزرگراه شب", "Neon Tehran", "نئون تهران", { scene: "city/city", seed: 3, options: { time: "dusk" } }],
  ["breakfast", "Sunny Breakfast", "صبحانه‌ی آفتابی", "The Sparrows", "گنجشک‌ها", { scene: "flowers/bloom", seed: 2, options: { flower: "chrysanthemum" } }],
  ["arcade", "Level Nine", "مرحله‌ی نهم", "Pixel Baran", "پیکسل باران", { scene: "patterns/tiles", seed: 5, options: { tile: "twelve", colours: { one: "#6a2a9c", two: "#12a0b0", three: "#ffd23c", line: "#fff4e0" } } }],
  ["terrace", "Terrace at Eight", "ساعت هشت روی تراس", "Kian House", "کیان هاوس", { scene: "evenings/concert", seed: 4, options: { lights: ["#ff8a3c", "#ff3c6a", "#ffd23c", "#b03cff"] } }],
  ["waltz", "Grandmother's Waltz", "والس مادربزرگ", "Old Piano", "پیانوی قدیمی", { scene: "evenings/record", seed: 1, options: { label: ["#8a2f4a", "#f7e6c0"] } }],
  ["reed", "Reed at Dusk", "نی در غروب", "Sarv Ensemble", "گروه سرو", { scene: "terrain/dunes", seed: 3, options: { time: "dusk" } }],
  ["neon", "Neon Steps", "قدم‌های نئونی", "DJ Arash", "دی‌جی آرش", { scene: "patterns/marbling", seed: 6, options: { colours: { one: "#1a0a4a", two: "#c42aa0", three: "#28c8ff", line: "#ffffff" } } }],
  ["jungle", "Wooden Jungle", "جنگل چوبی", "Marimba Club", "باشگاه ماریمبا", { scene: "paper/cave", seed: 3, options: { look: "garden" } }],
  ["lullaby", "Moon Lullaby", "لالایی ماه", "Little Star", "ستاره‌ی کوچک", { scene: "paper/cave", seed: 1, options: { look: "night" } }],
  ["island", "Island Time", "به وقت جزیره", "Qeshm Riddim", "ریتم قشم", { scene: "sea/beach", seed: 7 }],
].map(([song, en, fa, artistEn, artistFa, cover], i) => ({
  id: `s${String(i + 1).padStart(2, "0")}`,
  song,
  name: { en, fa },
  artist: { en: artistEn, fa: artistFa },
  cover: { seed: 1, ...cover, width: 600, height: 600 },
}));
