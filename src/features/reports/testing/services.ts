import { buildConfig } from '@/config/build/buildConfig';

const everywhere = { is_enabled_android: true, is_enabled_ios: true };

/** Imported before what is tested: the switch for analytics is read when the modules load. */
Object.assign(buildConfig, {
  firebase: everywhere,
  intercom: { ...everywhere, intercom_app_id: 'harbour' },
});
