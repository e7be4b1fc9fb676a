import { StyleSheet, View } from 'react-native';

import { titleTrim } from '@/common/text';
import { GUTTER } from '@/config/theme/dimensions';
import type { GlobalStyles } from '@/config/theme/globalStyle';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { AnimatedCourseHeaderTitle } from '@/kits/courses/AnimatedCourseHeaderTitle';
import type { ScreenNavigation } from '@/navigation/types';
import { useTheme } from '@/store/useTheme';
import { backButton } from '@/ui/buttons/backButton';
import { Header } from '@/ui/header/Header';
import { ContentPlaceholder, longestWait } from '@/ui/loaders/ContentPlaceholder';

/** Where the buttons for the steps beside it will stand. */
const PrevNextPlaceholder = ({ global }: { global: GlobalStyles }) => (
  <View aria-hidden style={styles.buttons}>
    <View style={[global.wrappedButton, global.wrappedTextButton, { width: 64 }]} />
    <View style={[global.wrappedButton, global.wrappedTextButton, { width: 65 }]} />
  </View>
);

interface Props {
  navigation: ScreenNavigation;
  /**
   * Either a plain string or a record with rendered text; with neither, titleTrim is given
   * undefined.
   */
  title?: string | { rendered?: string };
}

/** Stands for a lesson or topic that is on its way, with the title that is known already. */
export function StudyFirstLoad({ navigation, title }: Props) {
  // No kind is passed in, so a topic on its way also gets the placeholder that customers
  // registered under lessonSingleScreenApi.
  const { global, colors } = useTheme();
  return (
    <View style={[styles.screen, { backgroundColor: colors.bodyFrontBg }]}>
      <Header
        global={global}
        style={global.header}
        headerLeft={backButton({ navigation, headerColor: colors.headerIconColor })}
        headerRight={
          <HookComponent
            Custom={getExternalCodeSetup().lessonSingleScreenApi.PrevNextPlaceholder}
            Default={PrevNextPlaceholder}
            global={global}
          />
        }
      />
      <AnimatedCourseHeaderTitle
        title={titleTrim(typeof title === 'string' ? title : title?.rendered)}
        global={global}
        colors={colors}
      />
      <ContentPlaceholder
        global={global}
        base={colors.textColor}
        resolveDelay={longestWait}
        style={styles.content}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  buttons: { flexDirection: 'row', gap: 4 },
  content: { padding: GUTTER },
});
