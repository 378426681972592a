import IconMoodSad from "@tabler/icons-react/icons/IconMoodSad";
import { Component, type ReactNode } from "react";
import { text } from "../first-texts";
import { Notice } from "../loading/notice";

/** What can't be drawn costs its own screen: a message stands in its place, and the rest of the app goes on. */
export class ErrorBoundary extends Component<{ children: ReactNode }, { hasFailed: boolean }> {
  static getDerivedStateFromError = () => ({ hasFailed: true });
  override state = { hasFailed: false };

  override componentDidCatch(error: unknown): void {
    reportError(error);
  }

  override render(): ReactNode {
    if (!this.state.hasFailed) return this.props.children;
    return (
      <Notice
        Icon={IconMoodSad}
        message={text("Something went wrong. Please try again.")}
        action={text("Try again")}
        onAction={() => this.setState({ hasFailed: false })}
      />
    );
  }
}
