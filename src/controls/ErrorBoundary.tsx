import { Component, type ReactNode } from "react";

type Props = {
  /** Shown in place of what crashed; `again` builds that anew. */
  fallback: (again: () => void) => ReactNode;
  children: ReactNode;
};

/** When something in it crashes, whatever stands around it goes on working. */
export class ErrorBoundary extends Component<Props, { crashed: boolean }> {
  override state = { crashed: false };

  static getDerivedStateFromError() {
    return { crashed: true };
  }

  again = () => this.setState({ crashed: false });

  override render() {
    return this.state.crashed ? this.props.fallback(this.again) : this.props.children;
  }
}
