import { t } from '@/config/languages/i18n';
import { StorageManager } from '@/config/storage';
import { dialogs } from '@/platform/dialogs';

import type { StoreValues } from '../storeValues';

const settingsKey = 'DOWNLOAD_SETTINGS';

interface Settings {
  useConnectionType?: 'WIFI_ONLY' | 'ANY'; // absent: not asked yet
}

async function fetchDownloadSettings(): Promise<Settings> {
  try {
    return (JSON.parse((await StorageManager.getItem(settingsKey)) ?? '{}') as Settings | null) ?? {};
  } catch {
    return {}; // unreadable: the member is asked again
  }
}

/** Over which connection a member lets the app download. */
export async function createConnectionRule(onChosen: () => void) {
  const settings = await fetchDownloadSettings();
  let isAsking = false;

  const choose = (useConnectionType: Settings['useConnectionType']) => () => {
    isAsking = false;
    settings.useConnectionType = useConnectionType;
    StorageManager.secureItem(settingsKey, JSON.stringify(settings));
    onChosen();
  };

  const allows = ({ online, connectionType }: StoreValues): boolean =>
    online && (connectionType === 'wifi' || settings.useConnectionType === 'ANY');

  return {
    allows,
    /** The same, and asks a member who has never said whether mobile data may be used. */
    verify(values: StoreValues): boolean {
      const { online, connectionType } = values;
      if (online && connectionType === 'cellular' && !settings.useConnectionType && !isAsking) {
        isAsking = true;
        dialogs.alert(
          t('course:downloadUsingData'),
          t('course:downloadUsingDataMessage'),
          [
            { text: t('common:no'), style: 'cancel', onPress: choose('WIFI_ONLY') },
            { text: t('common:yes'), onPress: choose('ANY') },
          ],
          { cancelable: false },
        );
      }
      return allows(values);
    },
  };
}

export type ConnectionRule = Awaited<ReturnType<typeof createConnectionRule>>;
