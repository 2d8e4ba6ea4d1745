import { type ComponentType, Suspense, use, useEffect, useEffectEvent } from "react";
import { CrashBoundary } from "~/controls/CrashBoundary";
import { LoadFailure } from "~/controls/Loaded";
import { LoadingBox } from "~/controls/LoadingIndicator";
import { useNavigationState } from "~/core/navigationState";
import { loadTexts } from "~/core/texts/language";
import { onConnectionChange } from "~/platform/connectivity";

/** A screen whose code is loaded when it is first shown, or before. */
export type LazyScreen = {
  load: () => Promise<ComponentType>;
  /** Ahead of its time: whether that works doesn't matter yet. */
  preload: () => void;
  forget: () => void;
};

/** What couldn't be loaded stays so until it is forgotten: React would otherwise ask for it without end. */
const screen = (start: () => Promise<ComponentType>): LazyScreen => {
  let loading: Promise<ComponentType> | undefined;
  const load = () => {
    loading ??= start();
    return loading;
  };
  const forget = () => {
    loading = undefined;
  };
  return { load, preload: () => void load().catch(forget), forget };
};

const screensWith =
  (texts: () => Promise<void> | undefined) =>
  /** The screen called `name` out of a file. One that serves several pages is told by its props which it is. */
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

/** One that is there before them: it has the texts of the start, `localization_….json`. */
export const startScreenOf = screensWith(() => undefined);

function Content({ screen, onShown }: { screen: LazyScreen; onShown?: () => void }) {
  const Loaded = use(screen.load());
  useEffect(() => {
    onShown?.();
  }, [onShown]);
  return <Loaded />;
}

type FailureProps = { quiet: boolean; onRetry: () => void };

/** Tries again once the connection returns. What has no button of its own does so at the next tap, or on the next page. */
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
  /** Without it the player misses nothing: it neither shows that it loads nor that it can't. */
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
    <CrashBoundary instead={failure}>
      <Suspense fallback={quiet ? null : <LoadingBox />}>
        <Content screen={screen} onShown={onShown} />
      </Suspense>
    </CrashBoundary>
  );
}
