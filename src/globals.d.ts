/** Put in by the build. */
declare const __APP_VERSION__: string;
/** For the service worker alone: the script that the page of its build starts with. */
declare const __START_SCRIPT__: string;

/** The keys of the local store, by what they are for. */
declare const __STORAGE_KEYS__: Record<keyof typeof import("./core/storage-names").storageNames, string>;
