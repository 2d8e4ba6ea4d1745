import { type ComponentType, useEffect, useEffectEvent, useState } from "react";
import { ErrorBoundary } from "~/controls/ErrorBoundary";
import { LoadingBox } from "~/controls/LoadingIndicator";
import { LoadFailure } from "~/controls/QueryContent";
import { useNavigationState } from "~/core/navigationState";
import { loadTexts } from "~/core/texts/language";
import { onConnectionChange } from "~/platform/connectivity";

/** A screen whose code is loaded on first use or in advance. */
export type LazyScreen = {
  load: () => Promise<ComponentType>;
  /** The component, or `undefined` until it has loaded. */
  loaded: () => ComponentType | undefined;
  /** Loads the code in advance and ignores errors. */
  preload: () => void;
  reset: () => void;
};

/** After an error, `load` rejects immediately until `reset` is called. */
const createLazyScreen = (start: () => Promise<ComponentType>): LazyScreen => {
  let loading: Promise<ComponentType> | undefined;
  let found: ComponentType | undefined;
  const load = () => {
    // Tries twice before reporting an error, because a single download may fail.
    loading ??= start()
      .catch(start)
      .then((screen) => {
        found = screen;
        return screen;
      });
    return loading;
  };
  const reset = () => {
    loading = undefined;
    found = undefined;
  };
  return { load, loaded: () => found, preload: () => void load().catch(reset), reset };
};

const lazyScreenFactory =
  (texts: () => Promise<void> | undefined) =>
  /** Uses the export `name` of a file. `props` configure components that are used for several pages. */
  <Name extends string, Props extends object>(
    load: () => Promise<Record<Name, ComponentType<Props>>>,
    name: Name,
    ...[props]: object extends Props ? [] : [Props]
  ) =>
    createLazyScreen(async () => {
      const [file] = await Promise.all([load(), texts()]);
      const Loaded: ComponentType<Props> = file[name];
      return () => <Loaded {...(props as Props)} />;
    });

/** A screen that also needs the translations in `pages_….json`. */
export const screenOf = lazyScreenFactory(() => loadTexts("pages"));

/** A screen that only needs the translations loaded at startup, `localization_….json`. */
export const startScreenOf = lazyScreenFactory(() => undefined);

type ContentProps = Required<Pick<ScreenProps, "screen" | "quiet">> & Pick<ScreenProps, "onShown">;

/** Loads the code without `Suspense`, which would delay a quickly loaded screen by a third of a second. */
function Content({ screen, quiet, onShown }: ContentProps) {
  const [state, setState] = useState<{ failure?: unknown }>();
  if (state && "failure" in state) throw state.failure;
  const Loaded = screen.loaded();
  const isLoaded = Loaded !== undefined;
  useEffect(() => {
    if (isLoaded) {
      onShown?.();
      return;
    }
    let mounted = true;
    const update = (state: { failure?: unknown }) => mounted && setState(state);
    screen.load().then(
      () => update({}),
      (failure) => update({ failure }),
    );
    return () => {
      mounted = false;
    };
  }, [screen, isLoaded, onShown]);
  if (Loaded) return <Loaded />;
  return quiet ? null : <LoadingBox />;
}

type FailureProps = { quiet: boolean; onRetry: () => void };

/**
 * Retries when the connection returns. A quiet screen has no button, so it also retries at the next tap or page change.
 */
function Failure({ quiet, onRetry }: FailureProps) {
  const retry = useEffectEvent(onRetry);
  useEffect(() => onConnectionChange((connected) => connected && retry()), []);
  useEffect(() => {
    if (!quiet) return;
    const onTap = () => retry();
    const unsubscribe = useNavigationState.subscribe(
      (now, before) => now.pageKey !== before.pageKey && retry(),
    );
    addEventListener("pointerdown", onTap);
    return () => {
      unsubscribe();
      removeEventListener("pointerdown", onTap);
    };
  }, [quiet]);
  return quiet ? null : <LoadFailure onRetry={onRetry} />;
}

type ScreenProps = {
  screen: LazyScreen;
  /** For optional content: shows neither a loading indicator nor an error. */
  quiet?: boolean;
  onShown?: () => void;
};

/** Shows a screen, or an error message if the screen can't be loaded or crashes. The rest of the page keeps working. */
export function Screen({ screen, quiet = false, onShown }: ScreenProps) {
  const renderFailure = (renderAgain: () => void) => {
    const retry = () => {
      screen.reset();
      renderAgain();
    };
    return <Failure quiet={quiet} onRetry={retry} />;
  };
  return (
    <ErrorBoundary fallback={renderFailure}>
      <Content screen={screen} quiet={quiet} onShown={onShown} />
    </ErrorBoundary>
  );
}
