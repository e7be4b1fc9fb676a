/*
 * Shows a group's description as HTML, shortened at first if it is long, with a link below that
 * unfolds and folds it again. ReadMore cuts the prepared HTML and hands the result to CustomHTML,
 * which draws it at the width of the window less its gutters. A pressed link goes through
 * useLinkPress, which chooses between the system and the app's own deep link handling.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { prepareHtml } from '@/common/html';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useWindowWidth } from '@/config/theme/windowSize';
import { CustomHTML } from '@/content/html/CustomHTML';
import { ReadMore } from '@/content/html/ReadMore';
import type { Linking } from '@/navigation/links/useLinking';
import { links } from '@/platform/links';
import { motion } from '@/platform/motion';
import { ownSide } from '@/platform/texts';
import { useAppStore } from '@/store/hooks';
import { getLinkHandlingChoice, LinkHandlingOptions } from '@/store/site/linkHandling';
import { getLinkHandlingSetting } from '@/store/site/settings';
import { useTheme } from '@/store/useTheme';
import type { GroupViewModel } from '@/store/viewModels/groups';
import { MoreLink } from '@/ui/buttons/MoreLink';

interface Props {
  group: GroupViewModel;
  attemptDeepLink: Linking['attemptDeepLink'];
}

/**
 * A text of 100 letters is drawn whole and has no link below it; one of 500 starts as a preview
 * and has the link.
 */
const previewLength = 142; // letters

/** Links open where site and member want them. */
function useLinkPress(attemptDeepLink: Linking['attemptDeepLink']) {
  // The store is read at the moment of the press and not subscribed to, so a changed setting
  // counts for the next press without a new render.
  const { getState } = useAppStore();
  return async (event: unknown, address: string) => {
    const ofSite = getLinkHandlingSetting(getState());
    // The member's choice is waited for only where the site leaves it to him; otherwise the site's
    // setting is the choice.
    const choice = ofSite === LinkHandlingOptions.askMember ? await getLinkHandlingChoice() : ofSite;
    // An address that the system cannot open, or a failing check, counts as not outside and so
    // falls to the deep link handler.
    const isOutside =
      choice === LinkHandlingOptions.external && (await links.canOpen(address).catch(() => false));
    if (isOutside) await links.open(address).catch(() => undefined);
    else await attemptDeepLink()(event, address);
  };
}

/** What the group says of itself. */
export function Description({ group, attemptDeepLink }: Props) {
  const { global, colors } = useTheme();
  const width = useWindowWidth();
  const [isExpanded, setExpanded] = useState(false);
  const press = useLinkPress(attemptDeepLink);
  const { length } = group.content;
  const toggle = () => {
    // Comes before the state change, since it is the layout caused by that change that is to be
    // animated.
    motion.animateNextLayout();
    setExpanded(!isExpanded);
  };
  return (
    <View>
      <Text role="heading" style={global.itemTitle}>
        {t('groups:description')}
      </Text>
      <ReadMore
        content={prepareHtml(group.contentRendered)}
        size={previewLength}
        renderFullContent={isExpanded || length < previewLength}
        showMoreButton={false}
        t={t}
        global={global}
        colors={colors}
      >
        {html => (
          <CustomHTML
            source={{ html }}
            contentWidth={width - 2 * GUTTER}
            baseStyle={[global.textHeaderMeta, styles.text]}
            tagsStyles={{ p: { marginVertical: GUTTER / 2 }, a: { color: colors.linkColor } }}
            renderersProps={{ a: { onPress: (event: unknown, url: string) => void press(event, url) } }}
          />
        )}
      </ReadMore>
      {length > previewLength ? (
        <MoreLink
          label={t(isExpanded ? 'common:showLess' : 'common:showMore')}
          icon={isExpanded ? 'angle-right' : 'angle-down'}
          onPress={toggle}
        />
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  text: { lineHeight: 21, ...ownSide },
});
