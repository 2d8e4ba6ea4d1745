// npm run android: creates an Android project with the client in android/, ready for Gradle.
import { copyFileSync, cpSync, existsSync, readdirSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { exitWithError, prepare, project, run } from "./prepare.mjs";

prepare();

const { loadEnv } = await import("vite");
const {
  VITE_APP_ID: appId,
  VITE_APP_NAME: appName,
  VITE_CONFIG_URL: configUrl,
} = loadEnv("production", project);
if (!/^https?:\/\//.test(configUrl ?? "")) {
  exitWithError(
    "VITE_CONFIG_URL must be an absolute URL (https://...), because the Android app has no server.",
  );
}

const runTool = (name, ...args) => {
  if (!run(join(project, "node_modules/.bin", name), args))
    exitWithError(`"${name} ${args.join(" ")}" failed.`);
};

// Not dist/, because a web server may be serving it.
const webDir = "dist-android";
runTool("vite", "build", "--logLevel", "warn", "--outDir", webDir);
copyFileSync(join(project, "assets/outdated.html"), join(project, webDir, "outdated.html"));

// The identity service issues this file for the app. If the file is missing, the login plug-in is left out, because it
// would crash the app at startup.
const googleServices = join(project, "google-services.json");
const hasGoogleLogin = existsSync(googleServices);
const { version, dependencies } = JSON.parse(readFileSync(join(project, "package.json"), "utf8"));
const plugins = Object.keys(dependencies).filter(
  (name) => hasGoogleLogin || !name.startsWith("@capacitor-firebase/"),
);

const plainHttp = configUrl.startsWith("http:");
const config = {
  appId,
  appName,
  webDir,
  // Keeps session cookies out of the device's log.
  loggingBehavior: "none",
  // An https page can't load images and iframes over http. The app therefore uses http if the configuration database
  // does.
  server: { errorPath: "outdated.html", ...(plainHttp && { cleartext: true, androidScheme: "http" }) },
  // The client supports Chrome 111 and newer.
  android: { minWebViewVersion: 111 },
  includePlugins: plugins,
  plugins: {
    StatusBar: { overlaysWebView: false },
    FirebaseAuthentication: { providers: ["google.com"] },
  },
};
writeFileSync(join(project, "capacitor.config.json"), `${JSON.stringify(config, null, 2)}\n`);

if (!existsSync(join(project, "android"))) runTool("cap", "add", "android");

// Removes Capacitor's default drawables and icons.
const resources = join(project, "android/app/src/main/res");
for (const folder of readdirSync(resources).filter((name) => /^(drawable|mipmap)/.test(name)))
  rmSync(join(resources, folder), { recursive: true });
cpSync(join(project, "assets/android"), resources, { recursive: true });

/** Edits a generated file. The patterns also match their own results, so that the command can be repeated. */
function editFile(file, ...changes) {
  const path = join(project, "android", file);
  const before = readFileSync(path, "utf8");
  const after = changes.reduce((text, [pattern, content]) => {
    if (!pattern.test(text))
      exitWithError(
        `android/${file} can't be edited to contain "${content}". Delete android/ and try again.`,
      );
    return text.replace(pattern, () => content);
  }, before);
  if (after !== before) writeFileSync(path, after);
}

const escapeXml = (text) =>
  text.replace(/[&<>]/g, (character) => `&#${character.charCodeAt(0)};`).replace(/["'\\]|^[@?]/g, "\\$&");
const [major, minor, patch] = version.split(/\D/).map(Number);

// The client compares `versionName` with the version that the site requires.
editFile(
  "app/build.gradle",
  [/applicationId ".*"/, `applicationId "${appId}"`],
  [/versionCode .*/, `versionCode ${major * 1_000_000 + minor * 1_000 + patch}`],
  [/versionName ".*"/, `versionName "${version}"`],
);
const packageFolder = readFileSync(join(project, "android/app/build.gradle"), "utf8")
  .match(/namespace "(.*)"/)?.[1]
  .replaceAll(".", "/");
editFile(
  `app/src/main/java/${packageFolder}/MainActivity.java`,
  [
    /(?:import android.content.Intent;\n)?(?=import com\.getcapacitor\.BridgeActivity;)/,
    "import android.content.Intent;\n",
  ],
  [
    /(?<=class MainActivity extends BridgeActivity) \{[\s\S]*\}/,
    ` {
    /** If the installer has opened the app, a tap on its icon would start a second instance on top of it. */
    @Override
    protected void load() {
        Intent intent = getIntent();
        boolean byIcon = Intent.ACTION_MAIN.equals(intent.getAction()) && intent.hasCategory(Intent.CATEGORY_LAUNCHER);
        if (byIcon && !isTaskRoot()) finish();
        else super.load();
    }
}`,
  ],
);
editFile(
  "app/src/main/res/values/strings.xml",
  [/(?<="package_name">).*(?=<)/, appId],
  [/(?<="custom_url_scheme">).*(?=<)/, appId],
  [/(?<="app_name">).*(?=<)/, escapeXml(appName)],
  [/(?<="title_activity_main">).*(?=<)/, escapeXml(appName)],
);
// Required by the in-app browser plug-in.
editFile("variables.gradle", [/minSdkVersion = \d+/, "minSdkVersion = 26"]);

// Permissions that the in-app browser plug-in adds. They are removed, because third-party pages mustn't have them. With
// CAMERA in the manifest, players who have denied this permission twice couldn't photograph a receipt.
const removedPermissions = [
  "CAMERA",
  "RECORD_AUDIO",
  "MODIFY_AUDIO_SETTINGS",
  "ACCESS_COARSE_LOCATION",
  "ACCESS_FINE_LOCATION",
];
// Permissions for installing updates, and for saving images to the public folder on Android 10 and older.
const permissions = [
  "REQUEST_INSTALL_PACKAGES",
  'READ_EXTERNAL_STORAGE" android:maxSdkVersion="29',
  'WRITE_EXTERNAL_STORAGE" android:maxSdkVersion="29',
  ...removedPermissions.map((name) => `${name}" tools:node="remove`),
].map((name) => `    <uses-permission android:name="android.permission.${name}" />\n`);
/**
 * Configuration changes that the app handles itself, such as a new font size or split screen. Otherwise, Android would
 * restart the activity and reload the page.
 */
const configChanges =
  "orientation|keyboardHidden|keyboard|screenSize|locale|smallestScreenSize|screenLayout|uiMode|navigation|density|fontScale";
const inAppBrowser = `        <activity
            android:name="com.outsystems.plugins.inappbrowser.osinappbrowserlib.views.OSIABWebViewActivity"
            android:configChanges="${configChanges}"
            tools:replace="android:configChanges" />
`;
editFile(
  "app/src/main/AndroidManifest.xml",
  [
    /(?<=<manifest xmlns:android="[^"]*")(?:\s+xmlns:tools="[^"]*")?/,
    ' xmlns:tools="http://schemas.android.com/tools"',
  ],
  [
    /(?: *<uses-permission [^>]*(?:PACKAGES|STORAGE|remove)[^>]*>\n)*<\/manifest>/,
    `${permissions.join("")}</manifest>`,
  ],
  // Keeps session cookies out of backups. Android 10 needs the legacy storage to save images.
  [
    /(?<=android:allowBackup=)"\w+"(?:\s+android:(?:dataExtraction|requestLegacy)\w+="[^"]*")*/,
    `"false"
        android:dataExtractionRules="@xml/data_extraction_rules"
        android:requestLegacyExternalStorage="true"`,
  ],
  [/(?<=android:configChanges=")[^"]*(?="\s+android:name="\.MainActivity")/, configChanges],
  // With Capacitor's launch mode `singleTask`, a tap on the app's icon would close a payment or game that is open above
  // the client.
  [/(?<=android:launchMode=)"\w+"/, '"singleTop"'],
  [
    /(?: *<activity\s+android:name="com\.outsystems[^>]*>\n)? *<\/application>/,
    `${inAppBrowser}    </application>`,
  ],
  // Keeps the focused field above the keyboard.
  [
    /(?<=android:name="\.MainActivity")(?:\s+android:windowSoftInput\w+="\w+")?/,
    '\n            android:windowSoftInputMode="adjustResize"',
  ],
);
editFile(
  "app/src/main/res/values/styles.xml",
  // The page is only resized for the keyboard if it isn't drawn behind the system bars.
  [
    /(?<="AppTheme\.NoActionBar" [^>]*>)(?:\s*<item name="android:windowOptOut.*)?/,
    '\n        <item name="android:windowOptOutEdgeToEdgeEnforcement">true</item>',
  ],
  // Android 12 and newer draw the splash screen themselves.
  [
    /(?<=@drawable\/splash<\/item>)(?:\s*<item name="windowSplash.*)*/,
    `
        <item name="windowSplashScreenBackground">@color/mark_background</item>
        <item name="windowSplashScreenAnimatedIcon">@drawable/mark</item>`,
  ],
);

// A file left over from another site would make the build fail.
const packagedGoogleServices = join(project, "android/app/google-services.json");
if (hasGoogleLogin) copyFileSync(googleServices, packagedGoogleServices);
else rmSync(packagedGoogleServices, { force: true });
editFile("variables.gradle", [
  /(?:\s*rgcfaIncludeGoogle = true)?\s*\}\s*$/,
  hasGoogleLogin ? "\n    rgcfaIncludeGoogle = true\n}\n" : "\n}\n",
]);

runTool("cap", "sync", "android");

console.log(`
  Created the project of ${appName} ${version} (${appId}) in android/. Build it with the Android SDK and JDK 21:

    cd android && ./gradlew assembleRelease
`);
if (plainHttp) {
  console.log("  Only for testing: VITE_CONFIG_URL uses http, so passwords may be sent unencrypted.\n");
}
