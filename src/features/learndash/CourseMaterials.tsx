/*
 * Renders the materials of a course, lesson or quiz as HTML and handles presses on their links. A
 * site's own component can take the place of the default one through the hook registry, and
 * receives the same props. Links to files are opened as documents, other links go through the
 * app's linking and need a connection. While a document reports progress, a ring is laid over the
 * corner.
 */
import { StyleSheet, View } from 'react-native';

import { documentFilename, isInExtensionList } from '@/common/files';
import { decodeHtmlEntities, type Translate } from '@/common/text';
import { GUTTER } from '@/config/theme/dimensions';
import type { GlobalStyle, GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { useWindowWidth } from '@/config/theme/windowSize';
import { useDocument } from '@/content/files/useDocument';
import { CustomHTML } from '@/content/html/CustomHTML';
import { imgRenderer } from '@/content/html/renderers/imgRenderer';
import { sourceRenderer } from '@/content/html/renderers/sourceRenderer';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { DownloadRing } from '@/kits/courses/DownloadRing';
import { linkedLists } from '@/kits/courses/linkedLists';
import { useLinking } from '@/navigation/links/useLinking';
import type { ScreenNavigation } from '@/navigation/types';
import { dialogs } from '@/platform/dialogs';
import { useAppSelector } from '@/store/hooks';
import { useLatest } from '@/ui/sharedHooks/useLatest';

import { isSpareLink } from './spareLinks';

type LinkPress = (event: unknown, url: string) => void;
type HtmlStyles = NonNullable<Parameters<typeof CustomHTML>[0]['tagsStyles']>;

interface MaterialsProps {
  materials?: string;
  materialsStyles: HtmlStyles;
  baseFontStyle: GlobalStyle['baseFontStyle'];
  navigation: ScreenNavigation & { isFocused(): boolean };
  onLinkPress: LinkPress;
  colors: ThemeColors;
}

function MaterialsComponent(props: MaterialsProps) {
  // With a GUTTER of 16, a window 390 wide would leave 390 - 32 - 32 = 326. The hook has to run
  // before the early return below, as hooks must be called in the same order on each render.
  const contentWidth = useWindowWidth() - 32 - 2 * GUTTER;
  const { materials, materialsStyles, baseFontStyle, navigation, onLinkPress, colors } = props;
  // Materials that aren't a string draw nothing; an empty string still goes on to the renderer.
  if (typeof materials !== 'string') return null;
  // Entities are decoded before parsing, so markup that arrives escaped, such as &lt;p&gt;, is
  // rendered as tags. The renderers from linkedLists are spread last and would replace an earlier
  // one for the same tag.
  return (
    <CustomHTML
      source={{ html: decodeHtmlEntities(materials) }}
      allowedAllTags
      ignoreDomNode={isSpareLink}
      tagsStyles={materialsStyles}
      baseStyle={baseFontStyle(16)}
      contentWidth={contentWidth}
      renderersProps={{ a: { onPress: onLinkPress } }}
      renderers={{
        img: imgRenderer({ height: 100 }),
        source: sourceRenderer(
          navigation,
          colors,
          contentWidth,
          { backgroundColor: 'transparent', width: '100%', height: 55, zIndex: 1 },
          { backgroundColor: 'transparent', width: contentWidth - 10 },
        ),
        ...linkedLists(colors.linkColor, onLinkPress),
      }}
    />
  );
}

type Caller = 'courseSingleApi' | 'lessonSingleScreenApi' | 'learnTopicSingleScreenApi' | 'quizApi';

function customMaterials(caller: Caller) {
  // The replacement may be registered under either of two names. If both keys exist,
  // CourseMaterialsComponent wins; with neither, null is returned.
  const api = getExternalCodeSetup()[caller];
  if ('CourseMaterialsComponent' in api) return api.CourseMaterialsComponent;
  return 'MaterialsComponent' in api ? api.MaterialsComponent : null;
}

interface Props extends Pick<GlobalStyle, 'tagsStyles' | 'baseFontStyle'> {
  materials?: string;
  hookApi: Caller;
  navigation: ScreenNavigation & { isFocused(): boolean };
  global: GlobalStyles;
  colors: ThemeColors;
  t: Translate;
}

/** Files open in the phone's viewer, also without a connection once they have been read. */
function useMaterialLinks(navigation: ScreenNavigation, t: Translate) {
  const { attemptDeepLink } = useLinking(navigation);
  const { progress, open } = useDocument();
  // Held in a ref, so that a press goes by the connection at that moment and not by the one at the
  // last render.
  const online = useLatest(useAppSelector(state => state.network.online));
  const onLinkPress: LinkPress = (event, url) => {
    // Files are checked first, before the connection, so that a document can be opened offline
    // too. Only other links end in the alert when there is no connection.
    if (isInExtensionList(url)) open(url, documentFilename(url));
    else if (online.current) void attemptDeepLink()(event, url);
    else dialogs.alert(t('course:materialRequiresConnection'));
  };
  return { progress, onLinkPress };
}

/** What the author of a course, lesson or quiz adds to it: texts and files. */
export function CourseMaterials(props: Props) {
  const { materials, hookApi, navigation, tagsStyles, baseFontStyle, global, colors, t } = props;
  const { progress, onLinkPress } = useMaterialLinks(navigation, t);
  const size = { fontSize: baseFontStyle(16).fontSize };
  // These four entries replace those in tagsStyles as a whole, without merging: a margin that the
  // theme sets on p, for instance, survives only if it is repeated here.
  const materialsStyles: HtmlStyles = {
    ...tagsStyles,
    p: { ...size, marginTop: 0, marginBottom: 16, color: colors.textColor },
    a: { ...size, color: colors.linkColor, textDecorationLine: 'none' },
    ul: { marginStart: 0, marginBottom: 0, paddingStart: 0, marginEnd: GUTTER },
    li: { ...size, marginBottom: 4 },
  };
  return (
    <View>
      <HookComponent
        Custom={customMaterials(hookApi)}
        Default={MaterialsComponent}
        {...{
          global,
          colors,
          t,
          materials,
          tagsStyles,
          materialsStyles,
          baseFontStyle,
          navigation,
          onLinkPress,
        }}
      />
      {progress === undefined ? null : (
        <View style={styles.ring}>
          <DownloadRing size={25} thickness={2} progress={progress} color={colors.highlightColor} />
        </View>
      )}
    </View>
  );
}

/**
 * Positioned absolutely, so the text doesn't shift when the ring comes and goes; end follows the
 * reading direction.
 */
const styles = StyleSheet.create({ ring: { position: 'absolute', top: 0, end: 20 } });
