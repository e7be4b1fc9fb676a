/*
 * Shows the material of a course: a folding section of downloads, one of links, and a free text in
 * HTML. resourceLists sorts the raw resources into these three, and Resources shows an empty text
 * only if all of them are missing. Links from the section and from lists within the text meet in
 * one handler, which passes them to the app's deep linking. Downloads take another path: each row
 * has its own useDocument, so progress is kept per row.
 */
import { useMemo } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { documentFilename, isInExtensionList } from '@/common/files';
import { decodeHtmlEntities } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useWindowWidth } from '@/config/theme/windowSize';
import { useDocument } from '@/content/files/useDocument';
import { CustomHTML } from '@/content/html/CustomHTML';
import { ReadMore } from '@/content/html/ReadMore';
import { imgRenderer } from '@/content/html/renderers/imgRenderer';
import { DownloadRing } from '@/kits/courses/DownloadRing';
import { Folding } from '@/kits/courses/Folding';
import { FoldingArrow } from '@/kits/courses/FoldingArrow';
import { linkedLists } from '@/kits/courses/linkedLists';
import { useLinking } from '@/navigation/links/useLinking';
import { dialogs } from '@/platform/dialogs';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { IconButton } from '@/ui/buttons/IconButton';
import { Icon } from '@/ui/icons/Icon';
import { EmptyList } from '@/ui/loaders/EmptyList';
import { ShortText } from '@/ui/ShortText';

import { type Resource, resourceLists, sizeText } from './resourceLists';
import type { CourseTabProps } from './types';

type LinkPress = (url: string) => void;
type Kind = 'download' | 'link';

/**
 * Two sets of icons: these are for the button at the end of a row, the next ones for the picture
 * at its start.
 */
const actionGlyphs = { download: 'download', link: 'external-link' } as const;
const rowGlyphs = { download: 'file-archive', link: 'link' } as const;
interface ItemProps {
  item: Resource;
  kind: Kind;
  isOpening: boolean;
  onLinkPress: LinkPress;
}

/**
 * A row ends in a button or, as long as useDocument reports a progress, in a ring. A progress of 0
 * counts as one, since only undefined brings the button back; so a running download can't be
 * started again from its row.
 */
function Item({ item, kind, isOpening, onLinkPress }: ItemProps) {
  const { global, colors } = useTheme();
  const { progress, open } = useDocument();
  const { url = '' } = item;
  // The label steps in only for a title that is null or undefined; an empty title is kept.
  const title = decodeHtmlEntities(item.title ?? item.label);
  const size = sizeText(item);
  // A link goes to the shared handler. A file is opened under the name taken from its address if
  // its extension is on the list; any other file only brings up a message, and nothing is fetched.
  const press = () => {
    if (kind === 'link') onLinkPress(url);
    else if (isInExtensionList(url)) open(url, documentFilename(url));
    else dialogs.alert(t('course:materialRequiresConnection'));
  };
  return (
    <View style={[styles.item, { backgroundColor: colors.bodyFrontBg, borderColor: colors.borderColor }]}>
      <Icon
        fontIconName={rowGlyphs[kind]}
        weight={400}
        size={24}
        tintColor={colors.textIconColor}
        rtlStyleFix="handled" // there are letters on it
      />
      <View style={styles.texts}>
        <ShortText lines={2} style={global.textAltSemi}>
          {title}
        </ShortText>
        {size ? <Text style={global.textMeta}>{size}</Text> : null}
      </View>
      {progress === undefined ? (
        <IconButton
          icon={{ fontIconName: actionGlyphs[kind], weight: 400 }}
          size={20}
          tintColor={colors.primaryColor}
          accessibilityLabel={[t(kind === 'link' ? 'common:open' : 'common:download'), title].join(' ')}
          loading={isOpening}
          pressHandler={press}
          touchableStyle={styles.action}
        />
      ) : (
        <View style={styles.action}>
          <DownloadRing progress={progress} color={colors.highlightColor} />
        </View>
      )}
    </View>
  );
}

interface SectionProps {
  title: string;
  kind: Kind;
  items: readonly Resource[];
  /**
   * The address now being opened, compared with that of each link so that only the matching row
   * shows as loading; two links with the same address both do. The check for a value comes first,
   * or undefined here would match a link that has no address. The downloads do without it.
   */
  loadingDeepLink?: string | null;
  onLinkPress: LinkPress;
}

/**
 * Without items the heading is left out as well. The kind serves directly as the name of the icon
 * in the head, so a new kind needs a glyph of that name.
 */
function Section({ title, kind, items, loadingDeepLink, onLinkPress }: SectionProps) {
  const { global, colors } = useTheme();
  if (items.length === 0) return null;
  return (
    <Folding
      title={title}
      style={styles.head}
      bodyStyle={styles.items}
      renderHead={({ open }) => (
        <>
          <Icon fontIconName={kind} weight={400} size={24} tintColor={colors.textIconColor} />
          <Text style={[global.semiboldText, styles.texts]}>{title}</Text>
          <FoldingArrow isUpright open={open} color={colors.primaryColor} />
        </>
      )}
    >
      {items.map(item => (
        <Item
          key={item.key}
          item={item}
          kind={kind}
          isOpening={kind === 'link' && Boolean(loadingDeepLink) && loadingDeepLink === item.url}
          onLinkPress={onLinkPress}
        />
      ))}
    </Folding>
  );
}

const previewLength = 300; // characters
/**
 * Given to the renderer of plain anchors, so a press on one within the text does nothing.
 */
const inert = () => undefined;

/** Links work as entries of lists; within a text they are words like others. */
function CustomText({ html, onLinkPress }: { html: string; onLinkPress: LinkPress }) {
  const { colors, global } = useTheme();
  // Matches the frame, which keeps GUTTER free on the left and on the right.
  const contentWidth = useWindowWidth() - 2 * GUTTER;
  return (
    <CustomHTML
      source={{ html }}
      allowedAllTags
      baseStyle={global.content}
      contentWidth={contentWidth}
      renderersProps={{ a: { onPress: inert } }}
      renderers={{
        img: imgRenderer({ maxWidth: 50 }),
        ...linkedLists(colors.linkColor, (_event, url) => onLinkPress(url)),
      }}
    />
  );
}

/** What comes with the course: files, links, and a text. */
export function Resources({ courseVM, navigation }: CourseTabProps) {
  const { global, colors } = useTheme();
  const online = useAppSelector(state => state.network.online);
  const { attemptDeepLink, loadingDeepLink } = useLinking(navigation);
  // The lists are built again only when the resources change, not on renders caused by the network
  // or by a link being opened.
  const { downloads, links, customText } = useMemo(
    () => resourceLists(courseVM.resources),
    [courseVM.resources],
  );
  // The linking function is called in two steps, and void drops its result, as LinkPress returns
  // nothing.
  const onLinkPress: LinkPress = url => void attemptDeepLink(false)(undefined, url);
  // The sum is taken before the comparison: two downloads and no links make 2, so the sections
  // show. With a sum of 0 the text alone is enough to keep the empty state away.
  if (downloads.items.length + links.items.length === 0 && !customText)
    return (
      <EmptyList
        global={global}
        online={online}
        emptyText={{
          title: t('course:noResources'),
          icon: { fontIconName: 'file-times', weight: 400 },
        }}
      />
    );
  // Both sections are always rendered here, and one without items takes itself out. The text is
  // cut at 300 characters by ReadMore, which hands the HTML to show to the function inside it, so
  // the preview and the rest go through the same renderers.
  return (
    <View style={styles.frame}>
      <Section title={downloads.label} kind="download" items={downloads.items} onLinkPress={onLinkPress} />
      <Section
        title={links.label}
        kind="link"
        items={links.items}
        loadingDeepLink={loadingDeepLink}
        onLinkPress={onLinkPress}
      />
      {customText ? (
        <View style={styles.custom}>
          <ReadMore
            content={customText}
            size={previewLength}
            showModalOnMore
            skipLoading
            {...{ t, global, colors }}
          >
            {html => <CustomText html={html} onLinkPress={onLinkPress} />}
          </ReadMore>
        </View>
      ) : null}
    </View>
  );
}

/**
 * The action box measures 44 by 44 for the button and for the ring alike, so a row keeps its size
 * when a download starts. The texts style takes the free width in rows and heads, which pushes the
 * button or the arrow to the end.
 */
const styles = StyleSheet.create({
  frame: { paddingHorizontal: GUTTER, paddingVertical: GUTTER / 2 },
  head: { gap: 10, minHeight: 52 },
  items: { gap: 10, paddingVertical: GUTTER / 2 },
  item: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    borderWidth: 1,
    borderRadius: 10,
    paddingVertical: 8,
    paddingHorizontal: 12,
  },
  texts: { flex: 1 },
  action: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  custom: { marginTop: GUTTER },
});
