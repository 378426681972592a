/** Pictures for the examples, drawn on the spot. */
export function picture(seed: number, width = 300, height = 300): string {
  const hue = (seed * 67) % 360;
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 300 300" width="${width}" height="${height}" preserveAspectRatio="xMidYMid slice">
    <linearGradient id="sky" x2="0" y2="1"><stop stop-color="hsl(${hue} 70% 45%)"/><stop offset="1" stop-color="hsl(${hue + 50} 80% 75%)"/></linearGradient>
    <rect width="300" height="300" fill="url(#sky)"/>
    <circle cx="${70 + ((seed * 53) % 160)}" cy="${80 + ((seed * 31) % 50)}" r="34" fill="hsl(${hue + 60} 95% 88%)"/>
    <path d="M0 230L${60 + ((seed * 29) % 60)} 120L180 240L240 160L300 220V300H0Z" fill="hsl(${hue + 10} 40% 30%)"/>
    <path d="M0 260Q90 200 180 255T300 245V300H0Z" fill="hsl(${hue + 20} 45% 20%)"/></svg>`;
  return `data:image/svg+xml,${encodeURIComponent(svg)}`;
}

export const names = [
  "sara.ahmadi",
  "نیلوفر",
  "reza_photo",
  "mina.k",
  "tehran.street",
  "ali",
  "👨‍👩‍👧‍👦 family",
];
