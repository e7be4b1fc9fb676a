import { useCallback, useEffect, useRef, useState } from 'react';
import { ActivityIndicator, StyleSheet } from 'react-native';

import { LayerBoundary } from '@/navigation/ScreenBoundary';
import { dialogs } from '@/platform/dialogs';
import { screen } from '@/platform/screen';
import { PortalHost, PortalProvider } from '@/ui/Portal';

import { MultiSiteRootWrapper } from '../../root/MultiSiteRootWrapper';
import { AppBarCodeScanner } from '../AppBarCodeScanner';
import { AppPicker } from './AppPicker';
import { GetStarted } from './GetStarted';
import { type AppSwitchEntry, isComplete, putFirst, readRecentApps, saveAppSwitch } from './recentApps';

const quietTime = 2000; // ms between two alerts about codes: the camera reads one many times

/** In front of the whole app: an operator chooses which app and site this one shows. */
export function AppSwitcher() {
  const [recent, setRecent] = useState<readonly AppSwitchEntry[]>(); // the last viewed first
  const [selected, select] = useState<AppSwitchEntry>();
  const [shown, show] = useState<AppSwitchEntry>();
  const lastAlert = useRef(-Infinity);

  useEffect(() => {
    screen.hideLaunchScreen();
    void readRecentApps().then(list => {
      setRecent(list);
      select(list[0]);
    });
  }, []);
  const leave = useCallback(() => show(undefined), []);

  const switchApp = (entry: AppSwitchEntry) => {
    if (!isComplete(entry)) {
      dialogs.alert('Incomplete', 'Complete all fields before the switch.');
      return;
    }
    setRecent(list => putFirst(entry, list ?? []));
    select(entry);
    show(entry);
  };
  const scan = async ({ data }: { data: string }) => {
    try {
      const entry = JSON.parse(data) as Partial<AppSwitchEntry> | null;
      if (!isComplete(entry)) throw new Error('A field is missing');
      await saveAppSwitch(entry);
      switchApp(entry);
    } catch {
      if (Date.now() - lastAlert.current < quietTime) return;
      lastAlert.current = Date.now();
      dialogs.alert('Error', 'Invalid barcode. Please scan a valid app barcode.');
    }
  };

  if (shown)
    return (
      <MultiSiteRootWrapper appId={shown.app_id} serverUrl={shown.site_url} handleResetAppSwitch={leave} />
    );
  if (!recent) return <ActivityIndicator size="large" style={styles.waiting} />;
  return (
    <PortalProvider>
      <AppBarCodeScanner onScanCompleted={code => void scan(code)}>
        {({ askPermission, openScanner }) => {
          const openCamera = async () => {
            if (await askPermission()) await openScanner();
            else
              dialogs.openSettingsAlert(
                'Insufficient Permissions',
                'Enable camera permissions for this app in your phone settings.',
              );
          };
          return selected ? (
            // Whatever is wrong with an app of the list, another code can be scanned.
            <LayerBoundary onFault={() => select(undefined)}>
              <AppPicker
                recent={recent}
                selected={selected}
                onSelect={select}
                onView={() => switchApp(selected)}
                onScan={() => void openCamera()}
              />
            </LayerBoundary>
          ) : (
            <GetStarted onScan={() => void openCamera()} />
          );
        }}
      </AppBarCodeScanner>
      <PortalHost />
    </PortalProvider>
  );
}

const styles = StyleSheet.create({ waiting: { flex: 1, backgroundColor: '#fff' } });
