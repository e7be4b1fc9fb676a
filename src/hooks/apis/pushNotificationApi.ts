import { hookApi } from '../define';

export const createPushNotificationApi = () =>
  hookApi({}, { awsEnabled: false }, api => ({
    /** Registers iPhones with the token of Apple's own service. */
    enableAwsPushNotifications() {
      api.awsEnabled = true;
    },
  }));
