/*
 * Draws the bar for background music, which shows either the slider with a play button or a menu.
 * Whether music plays comes from the store, which the player's events update, while the open menu
 * is local state. Customers' code can supply its own icon and menu.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { sourceFromConfigImage } from '@/config/images';
import { t } from '@/config/languages/i18n';
import { toastColors } from '@/config/theme/fixedColors';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { tracks } from '@/platform/audio';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppImage } from '@/ui/images/AppImage';

import { PlayButton } from '../PlayButton';
import { MusicSlider } from './MusicSlider';
import { isPlaying, trackPlayerToggleMiniController } from './trackPlayerSlice';

const logo = sourceFromConfigImage({ staticName: 'small-logo.png' });

const Logo = () => <AppImage source={logo} resizeMode="contain" style={styles.logo} />;

/** Hides the bar; the music goes on. */
function CloseEntry({ hide }: { hide(): void }) {
  const { global } = useTheme();
  return (
    <Pressable role="button" onPress={hide} style={styles.entry}>
      <Text style={[global.text, styles.entryText]}>{t('media:closePlayer')}</Text>
    </Pressable>
  );
}

/** What plays while the member moves on through the app. */
export function TrackPlayerBar() {
  // Each renderer is passed to HookComponent as Custom, next to a Default: Logo for the icon and
  // CloseEntry for the menu.
  const { controllerIconRenderer, miniControllerMenuRenderer } = getExternalCodeSetup().trackPlayerApi;
  const { state, currentTrackId } = useAppSelector(({ trackPlayer }) => trackPlayer);
  const config = useAppSelector(store => store.config);
  const dispatch = useAppDispatch();
  // Added as padding below the row, so the row keeps its full 75 points above the system's lower
  // edge.
  const { bottom } = useSafeAreaInsets();
  const [isMenuOpen, setMenuOpen] = useState(false);
  const toggleMenu = () => setMenuOpen(!isMenuOpen);
  // Changes only what is visible. The next report that music is playing sets the flag again and
  // brings the bar back.
  const hide = () => {
    setMenuOpen(false);
    dispatch(trackPlayerToggleMiniController(false));
  };
  // Pauses as well as hides. It is offered to a custom menu; CloseEntry takes only hide.
  const closePlayer = () => {
    tracks.pause();
    hide();
  };
  // Follows the reported state and not the press, so the icon turns once the player has answered.
  const isOn = isPlaying(state);
  return (
    <View style={[styles.bar, { paddingBottom: bottom }]}>
      <View style={styles.row}>
        <Pressable
          role="button"
          aria-label={t('media:playerMenu')}
          aria-expanded={isMenuOpen}
          onPress={toggleMenu}
          style={styles.icon}
        >
          <HookComponent Custom={controllerIconRenderer} Default={Logo} />
        </Pressable>
        {isMenuOpen ? (
          <HookComponent
            Custom={miniControllerMenuRenderer}
            Default={CloseEntry}
            {...{ config, toggleMenu, closePlayer, currentTrackId, hide }}
          />
        ) : (
          <>
            <MusicSlider />
            <PlayButton
              isPlaying={isOn}
              size={30}
              onPress={isOn ? tracks.pause : tracks.play}
              style={styles.icon}
            />
          </>
        )}
      </View>
    </View>
  );
}

/**
 * The row has a fixed height, and the icon areas are at least 44 points each way, larger than the
 * 30-point logo inside.
 */
const styles = StyleSheet.create({
  bar: { backgroundColor: toastColors.plain.backgroundColor },
  row: { height: 75, flexDirection: 'row', alignItems: 'center', paddingHorizontal: 16 },
  icon: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  logo: { width: 30, height: 30 },
  entry: { flex: 1, minHeight: 44, marginStart: 16, justifyContent: 'center' },
  entryText: { color: '#fff', textAlign: 'center' },
});
