import { Component, type ReactNode } from "react";

type Props = {
  /** Shown instead of the children after a crash. `retry` renders the children again. */
  fallback: (retry: () => void) => ReactNode;
  children: ReactNode;
};

/** Catches rendering errors of its children, so that the rest of the page keeps working. */
export class ErrorBoundary extends Component<Props, { crashed: boolean }> {
  override state = { crashed: false };

  static getDerivedStateFromError() {
    return { crashed: true };
  }

  retry = () => this.setState({ crashed: false });

  override render() {
    return this.state.crashed ? this.props.fallback(this.retry) : this.props.children;
  }
}
