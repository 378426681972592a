/** The clips of the sample network: scene (with seed and options), seconds, what one hears, theme, subject and tags. */
const SNOWY_LAKE = {
  time: "night",
  light: { aurora: 1.3, starlight: 1 },
  land: { green: 0, snowline: 0.2 },
  samples: 2,
};
/**
 * The campfire row passes this list to the `journeys/wide` scene as `cast`, with mountains whose
 * water is set to -1 as `behind`. An entry is a name, three numbers and, where needed, an object
 * of settings: the two sitters share 0.885 and 0.2, and only the last one sets flip. A row's place
 * in the table below makes its id, so the campfire, twelfth in line, is c12, and its files are
 * named after that. A row put in above it would turn it into c13; new rows therefore belong at the
 * end, and their sound must be a key of AMBIENCE.
 */
const CAMP = [
  ["tent", 0.22, 0.83, 0.2],
  ["fire", 0.6, 0.88, 0.1],
  ["sitter", 0.36, 0.885, 0.2],
  ["sitter", 0.86, 0.885, 0.2, { flip: true }],
];

// biome-ignore format: a table with one row for each
export const CLIPS = [
  ["sea/open", 3, { time: "dusk", samples: 2 }, 7, "sea", "nature", "The sea before nightfall", "دریا پیش از شب", ["waves", "موج", "غروب"]],
  ["sea/beach", 5, { samples: 2 }, 6, "sea", "travel", "Waves come and go", "موج‌ها می‌آیند و می‌روند", ["beach", "ساحل", "آرامش"]],
  ["forest/forest", 11, { season: "fog", moving: true }, 8, "wood", "nature", "Fog drifts through the trees", "مه از میان درخت‌ها می‌گذرد", ["fog", "مه", "جنگل"]],
  ["forest/forest", 2, { season: "snow", moving: true }, 6, "snow", "nature", "It is snowing", "دارد برف می‌بارد", ["snowfall", "برف", "زمستان"]],
  ["city/city", 4, { time: "night", samples: 2, view: { eye: [0.5, 4.4, 6], goal: [2, 2.6, -10] } }, 5, "street", "city", "Traffic at midnight", "رفت‌وآمد نیمه‌شب", ["nightcity", "شهر", "ترافیک"]],
  ["patterns/wheel", 1, { samples: 3, zoom: 0.55 }, 5, "dream", "art", "Look at the middle for five seconds", "پنج ثانیه به وسط نگاه کن", ["satisfying", "رنگارنگ", "آرامش"]],
  ["runners/roofCat", 1, {}, 6, "chase", "animals", "Late for dinner again", "باز هم برای شام دیر کرد", ["cat", "گربه", "پویانمایی"]],
  ["glass/rain", 3, { samples: 2 }, 6, "rain", "city", "Rain against the window", "باران بر شیشه‌ی پنجره", ["rain", "باران", "خواب"]],
  ["terrain/mountains", 3, SNOWY_LAKE, 6, "night", "nature", "The sky dances", "آسمان می‌رقصد", ["aurora", "شفق_قطبی", "شب"]],
  ["evenings/bazaar", 2, {}, 6, "bazaar", "city", "A walk through the bazaar", "قدم زدن در بازار", ["bazaar", "بازار", "فانوس"]],
  ["journeys/balloons", 1, { behind: { scene: "terrain/mountains", seed: 1, options: { time: "dawn" } }, places: [[0.32, 0.24, 0.46], [0.76, 0.4, 0.26], [0.5, 0.5, 0.11], [0.14, 0.5, 0.09], [0.86, 0.13, 0.13]] }, 6, "dream", "travel", "Above the lake at sunrise", "بر فراز دریاچه، هنگام طلوع", ["balloon", "بالن", "طلوع"]],
  ["journeys/wide", 8, { behind: { scene: "terrain/mountains", seed: 8, options: { time: "night", land: { water: -1 } } }, cast: CAMP }, 6, "fire", "travel", "The fire is still burning", "آتش هنوز روشن است", ["campfire", "آتش", "طبیعت_گردی"]],
  ["pond/pond", 3, {}, 8, "pond", "animals", "Feeding time in the pond", "وقت غذا در حوض", ["koi", "ماهی", "حوض"]],
  ["runners/ride", 1, {}, 6, "ride", "sport", "To work by bike", "با دوچرخه به سوی کار", ["cycling", "دوچرخه", "صبح"]],
  ["evenings/concert", 3, {}, 6, "concert", "music", "That moment at the concert", "آن لحظه در کنسرت", ["live", "کنسرت", "موسیقی"]],
  ["evenings/record", 1, { wood: ["#7f9a8a", "#3c5a52"], label: ["#2a6f9a", "#f7e6c0"] }, 6, "record", "music", "Fridays, side B", "جمعه‌ها، روی دوم صفحه", ["vinyl", "گرامافون", "لوفای"]],
  ["journeys/steam", 1, { behind: { scene: "food/food", options: { dish: "tea" } }, spouts: [[0.56, 0.3, 0.24], [0.13, 0.3, 0.14]] }, 6, "tea", "food", "The tea is ready", "چای آماده است", ["tea", "چای", "عصر"]],
  ["paper/waves", 1, {}, 6, "box", "art", "I made a sea out of paper", "با کاغذ دریا ساختم", ["papercraft", "کاردستی", "خلاقیت"]],
  ["forest/forest", 4, { season: "spring", moving: true }, 7, "wood", "nature", "Petals in the wind", "گلبرگ‌ها در باد", ["blossom", "شکوفه", "بهار"]],
  ["patterns/marbling", 1, { samples: 2 }, 7, "dream", "art", "Ink on water", "مرکب روی آب", ["marbling", "ابروباد", "هنر"]],
].map(([scene, seed, options, duration, sound, theme, en, fa, tags], i) => ({
  id: `c${String(i + 1).padStart(2, "0")}`,
  job: { scene, seed, options, width: 540, height: 960 },
  duration,
  sound,
  subject: { en, fa },
  theme,
  tags,
}));
