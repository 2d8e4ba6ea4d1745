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

// Not to dist/, which a web server may be serving.
const webDir = "dist-android";
tool("vite", "build", "--logLevel", "warn", "--outDir", webDir);
copyFileSync(join(project, "assets/outdated.html"), join(project, webDir, "outdated.html"));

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
  webDir,
  // Else the cookies of the session stand in the device's log.
  loggingBehavior: "none",
  // A page of https may not load pictures and frames over plain http.
  server: { errorPath: "outdated.html", ...(plainHttp && { cleartext: true, androidScheme: "http" }) },
  // The oldest that the client is for.
  android: { minWebViewVersion: 111 },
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
const folder = readFileSync(join(project, "android/app/build.gradle"), "utf8")
  .match(/namespace "(.*)"/)?.[1]
  .replaceAll(".", "/");
edit(
  `app/src/main/java/${folder}/MainActivity.java`,
  [
    /(?:import android.content.Intent;\n)?(?=import com\.getcapacitor\.BridgeActivity;)/,
    "import android.content.Intent;\n",
  ],
  [
    /(?<=class MainActivity extends BridgeActivity) \{[\s\S]*\}/,
    ` {
    /** First opened by its installer, the app would start once more, above itself, when its icon is tapped. */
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
edit(
  "app/src/main/res/values/strings.xml",
  [/(?<="package_name">).*(?=<)/, appId],
  [/(?<="custom_url_scheme">).*(?=<)/, appId],
  [/(?<="app_name">).*(?=<)/, inXml(appName)],
  [/(?<="title_activity_main">).*(?=<)/, inXml(appName)],
);
// Asked for by the in-app browser plug-in.
edit("variables.gradle", [/minSdkVersion = \d+/, "minSdkVersion = 26"]);

// The window for foreign pages brings some rights. Foreign pages are to have none; and with CAMERA in the package whoever
// has refused it twice could never photograph a receipt.
const unwanted = [
  "CAMERA",
  "RECORD_AUDIO",
  "MODIFY_AUDIO_SETTINGS",
  "ACCESS_COARSE_LOCATION",
  "ACCESS_FINE_LOCATION",
];
// Updates install themselves; saved pictures go to the public folder, which needs asking up to Android 10.
const permissions = [
  "REQUEST_INSTALL_PACKAGES",
  'READ_EXTERNAL_STORAGE" android:maxSdkVersion="29',
  'WRITE_EXTERNAL_STORAGE" android:maxSdkVersion="29',
  ...unwanted.map((name) => `${name}" tools:node="remove`),
].map((name) => `    <uses-permission android:name="android.permission.${name}" />\n`);
/** All that can change while the app runs. Else another size of text, a fold or a split screen starts a page anew. */
const changes =
  "orientation|keyboardHidden|keyboard|screenSize|locale|smallestScreenSize|screenLayout|uiMode|navigation|density|fontScale";
const foreignWindow = `        <activity
            android:name="com.outsystems.plugins.inappbrowser.osinappbrowserlib.views.OSIABWebViewActivity"
            android:configChanges="${changes}"
            tools:replace="android:configChanges" />
`;
edit(
  "app/src/main/AndroidManifest.xml",
  [
    /(?<=<manifest xmlns:android="[^"]*")(?:\s+xmlns:tools="[^"]*")?/,
    ' xmlns:tools="http://schemas.android.com/tools"',
  ],
  [
    /(?: *<uses-permission [^>]*(?:PACKAGES|STORAGE|remove)[^>]*>\n)*<\/manifest>/,
    `${permissions.join("")}</manifest>`,
  ],
  // Else the cookies of a session leave the device with its backup; and Android 10 refuses to save pictures.
  [
    /(?<=android:allowBackup=)"\w+"(?:\s+android:(?:dataExtraction|requestLegacy)\w+="[^"]*")*/,
    `"false"
        android:dataExtractionRules="@xml/data_extraction_rules"
        android:requestLegacyExternalStorage="true"`,
  ],
  [/(?<=android:configChanges=")[^"]*(?="\s+android:name="\.MainActivity")/, changes],
  // Else a tap on the app's icon takes away what lies above the client: a payment, a game.
  [/(?<=android:launchMode=)"\w+"/, '"singleTop"'],
  [
    /(?: *<activity\s+android:name="com\.outsystems[^>]*>\n)? *<\/application>/,
    `${foreignWindow}    </application>`,
  ],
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

// That of another site would keep the package from being built.
const ownIdentity = join(project, "android/app/google-services.json");
if (signsIn) copyFileSync(identity, ownIdentity);
else rmSync(ownIdentity, { force: true });
edit("variables.gradle", [
  /(?:\s*rgcfaIncludeGoogle = true)?\s*\}\s*$/,
  signsIn ? "\n    rgcfaIncludeGoogle = true\n}\n" : "\n}\n",
]);

tool("cap", "sync", "android");

console.log(`
  ${appName} ${version} (${appId}) lies in android/. Make the package with the Android SDK and JDK 21:

    cd android && ./gradlew assembleRelease
`);
if (plainHttp) {
  console.log("  For trials only: over a plain http address anybody on the way can read passwords.\n");
}
