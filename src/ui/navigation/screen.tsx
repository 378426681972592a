import { type ReactNode, useContext, useEffect } from "react";
import type { Loading } from "~/core/loading";
import { showFailure } from "~/core/toast";
import { sendAnalyticsEvent } from "~/data/reports/analytics";
import { useNotifier } from "../hooks/use-notifier";
import { PullToRefresh } from "../lists/pull-to-refresh";
import { FailureNotice } from "../loading/notice";
import { Spinner } from "../loading/spinner";
import { AppBar } from "./app-bar";
import { back, LayerContext } from "./navigation";
import { SafeArea } from "./safe-area";
import { useHiddenShortcuts } from "./use-hidden-shortcuts";

interface ScreenProps {
  title: ReactNode;
  /** The name that reports know the screen by. */
  report?: string;
  /** Buttons at the end of the bar. */
  actions?: ReactNode;
  children: ReactNode;
}

/** The frame of every screen: clear of the phone's edges, with its bar and, where it was opened, the phone's Back. */
export function Screen({ title, report, actions, children }: ScreenProps) {
  const layer = useContext(LayerContext);
  // It would cover the buttons of a list or form.
  useHiddenShortcuts();
  useEffect(() => {
    if (report) sendAnalyticsEvent(report);
  }, [report]);
  return (
    <SafeArea>
      <AppBar title={title} onBack={layer ? back : undefined}>
        {actions}
      </AppBar>
      {children}
    </SafeArea>
  );
}

interface LoadedProps<Value> {
  loading: Loading<Value>;
  /** Stands there until it has come. */
  placeholder?: ReactNode;
  children: (value: Value) => ReactNode;
}

/** What a screen loads, or a word on why it isn't there. It is loaded anew by pulling it down. */
export function Loaded<Value>({ loading, placeholder = <Spinner />, children }: LoadedProps<Value>) {
  const { value, isBusy, failure } = useNotifier(loading.state);
  const refresh = async () => {
    const outcome = await loading.refresh();
    if (!outcome.ok && loading.state.value.value !== null) showFailure(outcome);
  };
  if (failure) return <FailureNotice failure={failure} onRetry={() => void refresh()} />;
  if (value === null) return placeholder;
  return (
    <PullToRefresh isRefreshing={isBusy} onRefresh={() => void refresh()}>
      {children(value)}
    </PullToRefresh>
  );
}
