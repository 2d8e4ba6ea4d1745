// npm run android: the client as an Android project in android/, ready for Gradle.
import { copyFileSync, cpSync, existsSync, readdirSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { giveUp, prepare, project, run } from "./prepare.mjs";

prepare();

const { loadEnv } = await import("vite");
const {
  VITE_APP_ID: appId,
  VITE_APP_NAME: appName,
  VITE_CONFIG_URL: configUrl,
} = loadEnv("production", project);
if (!/^https?:\/\//.test(configUrl ?? "")) {
  giveUp("A package has no server of its own: set VITE_CONFIG_URL to a whole address, https://...");
}

const tool = (name, ...args) => {
  if (!run(join(project, "node_modules/.bin", name), args)) giveUp(`"${name} ${args.join(" ")}" failed.`);
};

tool("vite", "build", "--logLevel", "warn");

// Made by the identity service for this package. Without it the sign-in plug-in would end the app at its start.
const identity = join(project, "google-services.json");
const signsIn = existsSync(identity);
const { version, dependencies } = JSON.parse(readFileSync(join(project, "package.json"), "utf8"));
const plugins = Object.keys(dependencies).filter(
  (name) => signsIn || !name.startsWith("@capacitor-firebase/"),
);

const plainHttp = configUrl.startsWith("http:");
const config = {
  appId,
  appName,
  webDir: "dist",
  // Else the cookies of the session stand in the device's log.
  loggingBehavior: "none",
  // A page of https may not load pictures and frames over plain http.
  ...(plainHttp && { server: { cleartext: true, androidScheme: "http" } }),
  includePlugins: plugins,
  plugins: {
    StatusBar: { overlaysWebView: false },
    FirebaseAuthentication: { providers: ["google.com"] },
  },
};
writeFileSync(join(project, "capacitor.config.json"), `${JSON.stringify(config, null, 2)}\n`);

if (!existsSync(join(project, "android"))) tool("cap", "add", "android");

// Of drawables and icons the wrapper has brought its own only.
const resources = join(project, "android/app/src/main/res");
for (const folder of readdirSync(resources).filter((name) => /^(drawable|mipmap)/.test(name)))
  rmSync(join(resources, folder), { recursive: true });
cpSync(join(project, "assets/android"), resources, { recursive: true });

/** Changes a file of the project that Capacitor made; what is there already stays as it is. */
function edit(file, ...changes) {
  const path = join(project, "android", file);
  const before = readFileSync(path, "utf8");
  const after = changes.reduce((text, [place, content]) => {
    if (!place.test(text))
      giveUp(`android/${file} has no place for "${content}": delete android/ and try again.`);
    return text.replace(place, () => content);
  }, before);
  if (after !== before) writeFileSync(path, after);
}

const inXml = (text) =>
  text.replace(/[&<>]/g, (sign) => `&#${sign.charCodeAt(0)};`).replace(/["'\\]|^[@?]/g, "\\$&");
const [major, minor, patch] = version.split(/\D/).map(Number);

// The site compares the version with the one it asks for.
edit(
  "app/build.gradle",
  [/applicationId ".*"/, `applicationId "${appId}"`],
  [/versionCode .*/, `versionCode ${major * 1_000_000 + minor * 1_000 + patch}`],
  [/versionName ".*"/, `versionName "${version}"`],
);
edit(
  "app/src/main/res/values/strings.xml",
  [/(?<="app_name">).*(?=<)/, inXml(appName)],
  [/(?<="title_activity_main">).*(?=<)/, inXml(appName)],
);
// Asked for by the in-app browser plug-in.
edit("variables.gradle", [/minSdkVersion = \d+/, "minSdkVersion = 26"]);

// Updates install themselves; saved pictures go to the public folder, which needs asking up to Android 10.
const permissions = [
  "REQUEST_INSTALL_PACKAGES",
  'READ_EXTERNAL_STORAGE" android:maxSdkVersion="29',
  'WRITE_EXTERNAL_STORAGE" android:maxSdkVersion="29',
].map((name) => `    <uses-permission android:name="android.permission.${name}" />\n`);
edit(
  "app/src/main/AndroidManifest.xml",
  [
    /(?: *<uses-permission [^>]*(?:PACKAGES|STORAGE)[^>]*>\n)*<\/manifest>/,
    `${permissions.join("")}</manifest>`,
  ],
  // Else the cookies of a session leave the device with its backup; and Android 10 refuses to save pictures.
  [
    /(?<=android:allowBackup=)"\w+"(?:\s+android:requestLegacy\w+="true")?/,
    '"false"\n        android:requestLegacyExternalStorage="true"',
  ],
  // Else another size of the device's text starts the client anew, without its session.
  [/(?<=android:configChanges="[^"]*navigation)(?:\|density\|fontScale)?/, "|density|fontScale"],
  // The field in use stays above the keyboard.
  [
    /(?<=android:name="\.MainActivity")(?:\s+android:windowSoftInput\w+="\w+")?/,
    '\n            android:windowSoftInputMode="adjustResize"',
  ],
);
edit(
  "app/src/main/res/values/styles.xml",
  // Page and keyboard share the screen only while the system keeps its bars apart from the page.
  [
    /(?<="AppTheme\.NoActionBar" [^>]*>)(?:\s*<item name="android:windowOptOut.*)?/,
    '\n        <item name="android:windowOptOutEdgeToEdgeEnforcement">true</item>',
  ],
  // From Android 12 on the system draws the start picture itself.
  [
    /(?<=@drawable\/splash<\/item>)(?:\s*<item name="windowSplash.*)*/,
    `
        <item name="windowSplashScreenBackground">@color/mark_ground</item>
        <item name="windowSplashScreenAnimatedIcon">@drawable/mark</item>`,
  ],
);

if (signsIn) {
  copyFileSync(identity, join(project, "android/app/google-services.json"));
  edit("variables.gradle", [
    /(?:\s*rgcfaIncludeGoogle = true)?\s*\}\s*$/,
    "\n    rgcfaIncludeGoogle = true\n}\n",
  ]);
}

tool("cap", "sync", "android");

console.log(`
  ${appName} ${version} (${appId}) lies in android/. Make the package with the Android SDK and JDK 21:

    cd android && ./gradlew assembleRelease
`);
if (plainHttp) {
  console.log("  For trials only: over a plain http address anybody on the way can read passwords.\n");
}
