// Read by Capacitor's own tool, which wraps the build as an Android or iOS app: `npx cap add android`.
export default {
  appId: 'com.example.ordering',
  appName: '订货商城',
  webDir: 'dist',
}
