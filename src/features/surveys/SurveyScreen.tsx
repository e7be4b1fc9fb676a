/*
 * Shows one survey as a full screen, with a close button in the header and the mini audio player
 * below. The survey id comes from the route, and the screen lends Survey its scroll view, so that
 * a failed check can bring the first empty field into sight.
 */
import { useEffect, useRef } from 'react';
import { type ScrollView, View } from 'react-native';

import type { Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { TrackPlayerControllerMini } from '@/content/audio/TrackPlayerControllerMini';
import type { ParamsIn } from '@/navigation/routes';
import { keyboard } from '@/platform/keyboard';
import { useTheme } from '@/store/useTheme';
import { IconButton } from '@/ui/buttons/IconButton';
import { Header } from '@/ui/header/Header';
import { KeyboardAwareScrollView } from '@/ui/KeyboardAwareScrollView';

import { Survey } from './Survey';

interface Props {
  navigation: { goBack(): void };
  route: { params: { id: Id } };
}

/**
 * Adds this screen's parameters to the app's route types by declaration merging.
 */
declare module '@/navigation/routes' {
  interface RouteParams {
    SurveyScreen: ParamsIn<Props>;
  }
}

/**
 * Kept outside the component so that each render passes the same object.
 */
const close = { fontIconName: 'times', weight: 300 };

export function SurveyScreen({ navigation, route }: Props) {
  const { global, colors } = useTheme();
  const scroll = useRef<ScrollView>(null);
  const scrollTo = (y: number) => scroll.current?.scrollTo({ y, animated: true });
  // Returns to the top whenever the keyboard closes. One subscription is enough for the life of
  // the screen, as scrollTo reads the ref at the moment of the call.
  useEffect(() => keyboard.on('didHide', () => scrollTo(0)), []);
  return (
    <View style={global.container}>
      <Header
        global={global}
        headerBgColor={colors.headerBg}
        headerLeft={null}
        headerRight={
          <IconButton
            icon={close}
            aria-label={t('common:close')}
            tintColor={colors.headerIconColor}
            pressHandler={() => navigation.goBack()}
          />
        }
      />
      <KeyboardAwareScrollView ref={scroll} extraScrollHeight={20}>
        <Survey id={route.params.id} scrollTo={scrollTo} />
      </KeyboardAwareScrollView>
      <TrackPlayerControllerMini />
    </View>
  );
}
