/*
 * Shows the materials of a course on a side page, as HTML with a line under each paragraph. The
 * screen takes titles and materials from the route and gives them to a registered component or,
 * without one, to Materials. Presses on links go to the deep link handler, whose loading state is
 * shown by the page around the content.
 */
import { StyleSheet, View } from 'react-native';

import { decodeHtmlEntities } from '@/common/text';
import { inWords, t } from '@/config/languages/i18n';
import { CustomHTML } from '@/content/html/CustomHTML';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { useLinking } from '@/navigation/links/useLinking';
import type { ParamsIn } from '@/navigation/routes';
import type { ScreenNavigation } from '@/navigation/types';
import { useTheme } from '@/store/useTheme';

import { SidePage } from './SidePage';

interface Props {
  navigation: ScreenNavigation & { goBack(): void };
  /**
   * The materials are typed as unknown, so whoever draws them has to check what they are first.
   */
  route: { params: { title: string; screenTitle: string; materials?: unknown } };
}

declare module '@/navigation/routes' {
  interface RouteParams {
    CourseMaterialsScreen: ParamsIn<Props>;
  }
}

interface MaterialsProps {
  materials: unknown;
  onLinkPress(event: unknown, url: string): void;
}

/** Each paragraph is an entry of its own. */
function Materials({ materials, onLinkPress }: MaterialsProps) {
  // The style of an entry is built during the render because its colour and font size come from
  // the theme.
  const { global, colors, baseFontStyle, calcFontSize } = useTheme();
  const entry = {
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.borderColor,
    paddingTop: 14,
    paddingBottom: 14,
    paddingEnd: 32,
    marginTop: 0,
    marginBottom: 0,
    fontSize: calcFontSize(16),
  };
  // The box is drawn in any case, and stays empty if the materials aren't text. Entities are
  // decoded before the HTML is read, so escaped paragraph tags become real ones and get the style
  // of an entry.
  return (
    <View style={[global.courseRoundBox, styles.box]}>
      {typeof materials === 'string' ? (
        <CustomHTML
          source={{ html: decodeHtmlEntities(materials) }}
          allowedAllTags
          ignoredDomTags={['ul']}
          baseStyle={baseFontStyle(15)}
          tagsStyles={{ p: entry, a: { color: colors.linkColor, textDecorationLine: 'none' } }}
          renderersProps={{ a: { onPress: onLinkPress } }}
        />
      ) : null}
    </View>
  );
}

/** The materials of a course, as entries below each other. */
export function CourseMaterialsScreen({ navigation, route }: Props) {
  const { title, screenTitle, materials } = route.params;
  // These values are for a registered component, which gets them as props. Materials takes what it
  // needs from the theme itself.
  const { global, colors, tagsStyles, baseFontStyle } = useTheme();
  // One instance serves both ends: attemptDeepLink starts on a press, and loadingDeepLink of the
  // same instance makes the page show it. With two instances the page wouldn't notice the press.
  const linking = useLinking(navigation);
  return (
    <SidePage
      navigation={navigation}
      backLabel={title}
      title={inWords(screenTitle)}
      isLoading={linking.loadingDeepLink !== null}
    >
      <HookComponent
        Custom={getExternalCodeSetup().courseSingleApi.CourseMaterialsComponent}
        Default={Materials}
        {...{ global, colors, t, materials, tagsStyles, baseFontStyle, navigation }}
        materialsStyles={tagsStyles}
        onLinkPress={linking.attemptDeepLink()}
      />
    </SidePage>
  );
}

const styles = StyleSheet.create({ box: { borderRadius: 10 } });
