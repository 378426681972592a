// A classic worker, since the packages load their scripts as those do. So it can't import, and keeps its names from theirs.
type Faces = typeof import("@mediapipe/face_mesh");
type People = typeof import("@mediapipe/selfie_segmentation");
type Found = import("./tracker").Found;

declare const FaceMesh: Faces["FaceMesh"];
declare const SelfieSegmentation: People["SelfieSegmentation"];
type Finds = "face" | "person";
type Question = { finds: Finds; addresses: Record<string, string> } | { picture: ImageBitmap };

(() => {
  // The packages expect a page, so the worker shows them one: a window, scripts and canvases.
  interface Script {
    src: string;
    load(): void;
  }
  let isLost = false;
  function createCanvas(): OffscreenCanvas {
    const canvas = new OffscreenCanvas(1, 1);
    canvas.addEventListener("webglcontextlost", () => {
      isLost = true;
    });
    return canvas;
  }
  const page = {
    createElement: (kind: string) =>
      kind === "canvas"
        ? createCanvas()
        : {
            setAttribute(name: string, value: string) {
              Object.assign(this, { [name]: value });
            },
            addEventListener(type: string, listener: () => void) {
              Object.assign(this, { [type]: listener });
            },
          },
    body: {
      appendChild(script: Script) {
        importScripts(script.src);
        script.load();
      },
    },
    addEventListener() {},
  };
  Object.assign(self, { window: self, document: page });

  const canvas = new OffscreenCanvas(256, 456);
  const context = canvas.getContext("2d")!;
  let tool: InstanceType<Faces["FaceMesh"] | People["SelfieSegmentation"]>;
  let found: Found = {};

  function start(finds: Finds, addresses: Record<string, string>): void {
    const locateFile = (name: string) => addresses[name] ?? name;
    if (finds === "person") {
      importScripts(locateFile("selfie_segmentation.js"));
      const people = new SelfieSegmentation({ locateFile });
      people.setOptions({ modelSelection: 0 });
      people.onResults(({ segmentationMask }) => {
        found = { person: segmentationMask as ImageBitmap };
      });
      tool = people;
    } else {
      importScripts(locateFile("face_mesh.js"));
      const faces = new FaceMesh({ locateFile });
      faces.setOptions({ maxNumFaces: 1, enableFaceGeometry: true });
      faces.onResults((results) => {
        found = { face: faceIn(results) };
      });
      tool = faces;
    }
  }

  function faceIn({
    multiFaceLandmarks,
    multiFaceGeometry,
  }: Partial<import("@mediapipe/face_mesh").Results>): Found["face"] {
    const points = multiFaceLandmarks?.[0];
    const geometry = multiFaceGeometry?.[0];
    if (!points || !geometry) return undefined;
    const mesh = geometry.getMesh();
    const model = {
      corners: new Float32Array(mesh.getVertexBufferList()),
      order: new Uint32Array(mesh.getIndexBufferList()),
    };
    return { points, model, pose: geometry.getPoseTransformMatrix().getPackedDataList() };
  }

  async function look(): Promise<Found> {
    // Without its graphics it would find nothing, and not say why.
    if (isLost) throw new Error("The graphics were lost.");
    await tool.send({ image: canvas as unknown as HTMLCanvasElement });
    return found;
  }

  async function answer(question: Question): Promise<Found> {
    if ("finds" in question) {
      start(question.finds, question.addresses);
      context.fillRect(0, 0, 1, 1);
      // The first run compiles for seconds.
      await look();
      return {};
    }
    const { picture } = question;
    Object.assign(canvas, { width: picture.width, height: picture.height });
    context.drawImage(picture, 0, 0);
    picture.close();
    return look();
  }

  // A promise that fails in a worker tells nobody by itself.
  let asker: MessagePort;
  const fail = (error: unknown) => asker.postMessage({ error: String(error) });
  self.onunhandledrejection = ({ reason }) => fail(reason);
  self.onmessage = ({ data, ports }: MessageEvent<Question>) => {
    asker = ports[0]!;
    answer(data).then(
      (found) => asker.postMessage(found, { transfer: found.person ? [found.person] : [] }),
      fail,
    );
  };
})();
