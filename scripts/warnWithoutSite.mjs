/**
 * Warns at the end of a build without `VITE_CONFIG_URL`, which only works with the demo site.
 * @returns {import("vite").Plugin}
 */
export const warnWithoutSite = () => {
  let warn = () => {};
  return {
    name: "warn-without-site",
    apply: (_, { command, mode }) => command === "build" && mode !== "test",
    configResolved: ({ env, logger }) => {
      if (!env.VITE_CONFIG_URL)
        warn = () =>
          logger.warn(
            'Warning: VITE_CONFIG_URL is not set, so this build only works with the demo site. Players will only see "Connection Error".',
          );
    },
    // Called after Vite has listed the files.
    closeBundle: (error) => {
      if (!error) warn();
    },
  };
};
