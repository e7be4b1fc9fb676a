/*
 * Draws the switch for the app lock and, beneath it, the switch and the durations for locking by
 * itself. All of it is read from state.localAuthentication, and presses go back there as actions,
 * so the rows hold no state of their own. Turning the lock on takes an extra step: the change is
 * dispatched, then has to be secured, and is taken back if that fails.
 */
import { StyleSheet, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import {
  changeLocalAuthAutoLockDuration,
  toggleLocalAuth,
  toggleLocalAuthAutoLock,
} from '@/kits/session/lockSlice';
import { device } from '@/platform/device';
import { dialogs } from '@/platform/dialogs';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { persistor } from '@/store/persistence/getPersistor';
import { useTheme } from '@/store/useTheme';
import { RadioIcon, ringStyles } from '@/ui/inputs/RadioIcon';
import { SettingsList } from '@/ui/settingsList/SettingsList';

import { SettingsGroup } from '../SettingsGroup';
import { getLocalAuthAutoLockOptions, getLocalAuthEnableText } from './lockTexts';

/** Shows on phones that can recognise their owner. */
export function AppLockRows() {
  const dispatch = useAppDispatch();
  const { global, colors } = useTheme();
  const lock = useAppSelector(state => state.localAuthentication);
  // The first type listed picks the wording of the switch. A missing or empty list gives
  // undefined, and the rows stay away.
  const type = lock.supportedHardwareType?.[0];
  if (!lock.isEnrolled || !type) return null;
  const toggle = async () => {
    // Dispatched first, so the switch moves at once and the persistor is asked about the new
    // state.
    dispatch(toggleLocalAuth());
    // `lock` is from the render before the toggle, so isEnabled being true means the lock was just
    // turned off, and there is nothing to secure. Otherwise only an exact false is a failure;
    // without a persistor the result is undefined and the lock stays on.
    if (lock.isEnabled || (await persistor?.secure('localAuthentication')) !== false) return;
    // The action flips the state, so a second one puts the lock back to off before the member is
    // told why.
    dispatch(toggleLocalAuth());
    dialogs.alert(t('common:errorAlertTitle'), t('common:disk_full'));
  };
  // Durations show while both switches are on; otherwise the empty list leaves no rows.
  const options = lock.isEnabled && lock.autoLock ? getLocalAuthAutoLockOptions(t) : [];
  return (
    <SettingsGroup>
      <SettingsList.Item
        title={getLocalAuthEnableText(type, device.os, t)}
        hasNavArrow={false}
        hasSwitch
        switchState={lock.isEnabled}
        switchOnValueChange={() => void toggle()}
      />
      {lock.isEnabled ? (
        <SettingsList.Item
          title={t('settings:autoLock')}
          hasNavArrow={false}
          hasSwitch
          switchState={lock.autoLock}
          switchOnValueChange={() => dispatch(toggleLocalAuthAutoLock())}
        />
      ) : null}
      {options.map(({ text, duration }) => {
        // Has to match exactly: a stored duration that isn't among the options leaves every ring
        // empty.
        const isChosen = duration === lock.autoLockDuration;
        return (
          <SettingsList.Item
            key={duration}
            title={text}
            titleStyle={[
              global.settingsItemTitle,
              { color: isChosen ? colors.headingsColor : colors.descLightTextColor },
            ]}
            containerStyle={styles.option}
            hasNavArrow={false}
            rightSideContent={
              <View role="img" aria-hidden={!isChosen} aria-label={t('settings:selected')}>
                <RadioIcon
                  multiselect={false}
                  selected={isChosen}
                  isRight={false}
                  isWrong={false}
                  styles={{
                    radio: ringStyles.ring,
                    borderColor: colors.borderColor,
                    selectedStyleSingle: { borderWidth: 8, borderColor: colors.highlightColor },
                  }}
                />
              </View>
            }
            onPress={() => dispatch(changeLocalAuthAutoLockDuration(duration))}
          />
        );
      })}
    </SettingsGroup>
  );
}

const styles = StyleSheet.create({ option: { paddingStart: GUTTER } });
