import { type ComponentType, useEffect, useEffectEvent, useState } from "react";
import { ErrorBoundary } from "~/controls/ErrorBoundary";
import { LoadingBox } from "~/controls/LoadingIndicator";
import { LoadFailure } from "~/controls/QueryContent";
import { useNavigationState } from "~/core/navigationState";
import { loadTexts } from "~/core/texts/language";
import { onConnectionChange } from "~/platform/connectivity";

/** A screen whose code is loaded when it is first shown, or before. */
export type LazyScreen = {
  load: () => Promise<ComponentType>;
  /** The screen, once it is there. */
  loaded: () => ComponentType | undefined;
  /** Loads it ahead of its time: whether that works doesn't matter yet. */
  preload: () => void;
  forget: () => void;
};

/** A screen that couldn't be loaded fails at once from then on, until `forget` is called. */
const screen = (start: () => Promise<ComponentType>): LazyScreen => {
  let loading: Promise<ComponentType> | undefined;
  let found: ComponentType | undefined;
  const load = () => {
    // A file may get lost on its way: so this tries twice before anybody is told.
    loading ??= start()
      .catch(start)
      .then((screen) => {
        found = screen;
        return screen;
      });
    return loading;
  };
  const forget = () => {
    loading = undefined;
    found = undefined;
  };
  return { load, loaded: () => found, preload: () => void load().catch(forget), forget };
};

const screensWith =
  (texts: () => Promise<void> | undefined) =>
  /** The screen called `name` out of a file. One that serves several pages learns from its props which one it is. */
  <Name extends string, Props extends object>(
    load: () => Promise<Record<Name, ComponentType<Props>>>,
    name: Name,
    ...[props]: object extends Props ? [] : [Props]
  ) =>
    screen(async () => {
      const [file] = await Promise.all([load(), texts()]);
      const Loaded: ComponentType<Props> = file[name];
      return () => <Loaded {...(props as Props)} />;
    });

/** A screen with the texts of all pages: `pages_….json`. */
export const screenOf = screensWith(() => loadTexts("pages"));

/** A screen that can show before those have come: it has the texts of the start, `localization_….json`. */
export const startScreenOf = screensWith(() => undefined);

type ContentProps = Required<Pick<ScreenProps, "screen" | "quiet">> & Pick<ScreenProps, "onShown">;

/** Waits for the code without `Suspense`, which would show a screen that comes at once a third of a second late. */
function Content({ screen, quiet, onShown }: ContentProps) {
  const [state, setState] = useState<{ failure?: unknown }>();
  if (state && "failure" in state) throw state.failure;
  const Loaded = screen.loaded();
  const there = Loaded !== undefined;
  useEffect(() => {
    if (there) {
      onShown?.();
      return;
    }
    let waited = true;
    const tell = (state: { failure?: unknown }) => waited && setState(state);
    screen.load().then(
      () => tell({}),
      (failure) => tell({ failure }),
    );
    return () => {
      waited = false;
    };
  }, [screen, there, onShown]);
  if (Loaded) return <Loaded />;
  return quiet ? null : <LoadingBox />;
}

type FailureProps = { quiet: boolean; onRetry: () => void };

/** Tries again once the connection returns. A quiet screen, without a button, also at the next tap or page. */
function Failure({ quiet, onRetry }: FailureProps) {
  const retry = useEffectEvent(onRetry);
  useEffect(() => onConnectionChange((connected) => connected && retry()), []);
  useEffect(() => {
    if (!quiet) return;
    const onTap = () => retry();
    const forgetPage = useNavigationState.subscribe(
      (now, before) => now.pageKey !== before.pageKey && retry(),
    );
    addEventListener("pointerdown", onTap);
    return () => {
      forgetPage();
      removeEventListener("pointerdown", onTap);
    };
  }, [quiet]);
  return quiet ? null : <LoadFailure onRetry={onRetry} />;
}

type ScreenProps = {
  screen: LazyScreen;
  /** For what the player doesn't miss: it shows neither that it loads nor that it can't. */
  quiet?: boolean;
  onShown?: () => void;
};

/** Shows a screen, or says that it can't be shown; whatever stands around it goes on working. */
export function Screen({ screen, quiet = false, onShown }: ScreenProps) {
  const failure = (again: () => void) => {
    const retry = () => {
      screen.forget();
      again();
    };
    return <Failure quiet={quiet} onRetry={retry} />;
  };
  return (
    <ErrorBoundary fallback={failure}>
      <Content screen={screen} quiet={quiet} onShown={onShown} />
    </ErrorBoundary>
  );
}
