/**
 * The header of an H.264 track. Firefox writes the first byte of both its parts twice, which some players refuse; that is
 * put right here. No other header has such a part.
 */
export function repairedHeader(header: AllowSharedBufferSource): AllowSharedBufferSource {
  const bytes = [...new Uint8Array(header as ArrayBuffer)];
  // After six bytes comes each part behind its length, which takes two; a count stands between them.
  const first = 8;
  if (bytes[first] !== bytes[first + 1]) return header;
  const second = first + bytes[first - 1]! + 3;
  for (const part of [second, first]) {
    bytes[part - 1]!--;
    bytes.splice(part, 1);
  }
  return Uint8Array.from(bytes);
}
