/** The app's emblem: pictures in a stack, the front one about to play. */
export const TavloLogo = ({ className }: { className?: string }) => (
  <svg className={className} viewBox="0 0 96 96" role="img" aria-label="Tavlo">
    <rect
      x="30"
      y="12"
      width="50"
      height="58"
      rx="12"
      fill="#3b9704"
      opacity="0.35"
      transform="rotate(12 55 41)"
    />
    <rect x="18" y="20" width="54" height="62" rx="13" fill="#3b9704" />
    <path
      d="M39 40.500v21a3 3 0 0 0 4.600 2.500l16-10.500a3 3 0 0 0 0-5l-16-10.500a3 3 0 0 0-4.600 2.500z"
      fill="#fff"
    />
  </svg>
);
