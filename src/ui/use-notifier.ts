import { useEffect, useRef, useState, useSyncExternalStore } from "react";
import type { Bloc } from "~/core/bloc";
import type { Notifier } from "~/core/notifier";

/** Draws again whenever the notifier is set. */
export function useNotifier<T>(notifier: Notifier<T>): T {
  useSyncExternalStore(notifier.listen, () => notifier.deliveries);
  return notifier.value;
}

/** Draws the latest state. */
export const useBloc = <State>(bloc: Bloc<any, State>): State => useNotifier(bloc.states);

/** Calls the handler with every state, in order: for toasts, navigation and sheets. */
export function useBlocStates<State>(bloc: Bloc<any, State>, handler: (state: State) => void): void {
  const latest = useRef(handler);
  latest.current = handler;
  useEffect(() => bloc.states.listen((state) => latest.current(state)), [bloc]);
}

/** A state machine of the screen that calls this; it closes with the screen. */
export function useOwnBloc<B extends { close(): void }>(create: () => B): B {
  const [bloc] = useState(create);
  useEffect(() => () => bloc.close(), [bloc]);
  return bloc;
}
