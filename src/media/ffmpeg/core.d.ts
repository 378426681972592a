declare module "@ffmpeg/core" {
  /** FFmpeg as a process that runs once. */
  export interface Core {
    exec(...args: string[]): void;
    ffprobe(...args: string[]): void;
    /** The exit code of the last command. */
    readonly ret: number;
    setLogger(log: (line: { type: "stdout" | "stderr"; message: string }) => void): void;
    /** `time` is in microseconds of the result. */
    setProgress(tell: (progress: { time: number }) => void): void;
    readonly FS: {
      mkdir(path: string): void;
      mount(type: unknown, options: { blobs: { name: string; data: Blob }[] }, path: string): void;
      readFile(path: string): Uint8Array<ArrayBuffer>;
      readonly filesystems: { readonly WORKERFS: unknown };
    };
  }

  type Instantiated = (instance: WebAssembly.Instance, module: WebAssembly.Module) => void;

  export default function createCore(options: {
    instantiateWasm(imports: WebAssembly.Imports, done: Instantiated): object;
  }): Promise<Core>;
}
