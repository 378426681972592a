/** The faces of the sample network: 24 women, 22 men, 8 pets and 6 logos. */
const PETS = [
  { animal: "cat", wall: "#8fc6c0" },
  { animal: "dog", wall: "#f2c14e" },
  { animal: "parrot", wall: "#f08f6e" },
  { animal: "rabbit", wall: "#c9dba0" },
  {
    animal: "cat",
    wall: "#e58ba0",
    look: { fur: "#f1ebe4", light: "#ffffff", iris: "#4a9ad0", stripes: false },
  },
  { animal: "dog", wall: "#7f9fd0", look: { fur: "#4a3a34", light: "#d9a070" } },
  {
    animal: "cat",
    wall: "#f2c14e",
    look: { fur: "#4a4650", light: "#8a8690", iris: "#e8b02c", stripes: false },
  },
  { animal: "parrot", wall: "#a5d0e0", look: { fur: "#e0402c", light: "#fff4e0" } },
];
const LOGOS = ["cup", "wave", "leaf", "note", "camera", "ball"];

const women = Array.from({ length: 24 }, (_, i) => ({
  kind: "woman",
  scene: "people/portrait",
  seed: `woman ${i}`,
  options: { kind: "woman" },
}));
const men = Array.from({ length: 22 }, (_, i) => ({
  kind: "man",
  scene: "people/portrait",
  seed: `man ${i}`,
  options: { kind: "man" },
}));
const pets = PETS.map((options, i) => ({ kind: "pet", scene: "pets/pet", seed: `pet ${i}`, options }));
const logos = LOGOS.map((sign) => ({ kind: "logo", scene: "logos/logo", seed: 1, options: { sign } }));

export const AVATARS = [...women, ...men, ...pets, ...logos].map(({ kind, ...job }, i) => ({
  id: `a${String(i + 1).padStart(2, "0")}`,
  kind,
  job: { ...job, width: 400, height: 400 },
}));
