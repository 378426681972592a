/** Does some work by itself, so that a finger needn't wait for it and all before it at once. Returns what calls it off. */
export function inNextTask(work: () => void): () => void {
  const task = setTimeout(work);
  return () => clearTimeout(task);
}
