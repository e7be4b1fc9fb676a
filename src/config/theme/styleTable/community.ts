/*
 * Supplies the named styles for profiles, groups, messages, albums, documents and blog items, as
 * one part of the table that createTable merges. The styler passed in brings the fonts, colours
 * and box helpers, already bound to the current branding, so nothing here reads settings on its
 * own except the body text's scale. The result is a plain set of entries without state; it has to
 * be built anew when the branding changes, which globalStyle takes care of.
 */
import { ownTitle } from '@/platform/texts';

import { GUTTER } from '../dimensions';
import { type Styler, table } from './styler';

/** Profiles, groups, messages, media and the blog. */
export function communityStyles({
  c,
  text,
  heading,
  fonts,
  typography,
  plain,
  tint,
  hairline,
  square,
  round,
  row,
  center,
}: Styler) {
  // The site's scale is a percentage, turned here into a factor; a missing one counts as 100 and
  // gives 1. The message excerpt needs it because its line height is a bare number: at a scale of
  // 110 the factor is 1.1 and 20 becomes 22. Without it, larger letters would be squeezed into
  // lines of the old height.
  const scale = (typography.bodyText.scale ?? 100) / 100;
  // These grow twice with the site's scale: communities have chosen their scale by how they look.
  const twice = (size: number) => fonts.calcFontSize(size);

  // Where ownTitle is added it is spread last, so its properties win over those from the text
  // helper; keep that order when adding titles. The avatar's shadowOpacity is 1, which leaves the
  // strength of the shadow to the tinted colour alone. The local video player fills its container
  // by percentages, so the container has to get its size from elsewhere. The archive icon's start
  // margin is the gutter plus 20, and being a start margin it changes sides in right-to-left
  // layouts.
  return table({
    emailInvitesRevokeButtonText: heading(14, c.warningColor, 'semiBold'),
    emailInvitesHeader: heading(20, c.headingsColor, 'bold'),
    reportRadios: { marginVertical: 12 },
    pointsTitle: text(17, c.textColor, 'semiBold'),
    pointsSubTitle: text(13, c.descTextColor),
    achievementTitle: text(16, c.textColor, 'semiBold'),
    achievementSubtitle: text(13, c.descTextColor),
    achievementContent: text(15, c.textColor),
    achievementSheetInnerContent: { paddingHorizontal: GUTTER, paddingBottom: 24 },
    rankTitle: text(16, c.textColor, 'semiBold'),
    rankDesc: text(13, c.descTextColor),
    profileCoverEditTitle: text(17, c.headingsColor, 'semiBold'),
    profileCoverEditDesc: text(13, c.descTextColor),
    xProfileNicename: text(twice(14), c.headingsColor),
    xProfileJoined: text(13, c.xProfileMetaTextColor),
    xProfileTitle: text(24, c.xProfileTextColor, 'bold'),
    xProfileCount: text(17, c.xProfileTextColor, 'semiBold'),
    xProfileCountTitle: text(13, c.xProfileMetaTextColor),
    xProfileSectionText: text(15, c.xProfileTextColor, 'semiBold'),
    xProfileItemTitle: text(13, c.xProfileMetaTextColor),
    xProfileItemValue: text(16, c.xProfileTextColor),
    xProfileItemLink: text(16, c.primaryColor),
    xProfileItemTextArea: text(16, c.xProfileTextColor),
    xProfileSubtitle: text(13, c.xProfileMetaTextColor),
    socialProfileAvatar: round(80, {
      shadowColor: tint(c.darkBlueColor, 0.12),
      shadowOpacity: 1,
      shadowRadius: 8,
      shadowOffset: { width: 0, height: 3 },
    }),
    profileHeaderColor: plain(undefined, c.headingsColor, 'medium'),
    inviteLinkLabel: text(16, c.primaryColor, 'medium'),

    groupInviteMessageText: text(15, c.textColor),
    parentGroupSubTitle: text(13, c.descLightTextColor),
    parentGroupTitle: text(15, c.textColor, 'medium'),
    groupSelect: { ...row, minHeight: 52 },
    groupManageSectionTitle: text(17, c.headingsColor, 'semiBold'),
    groupManageSectionSubtitle: text(14, c.descTextColor),

    messageExcerpt: text(twice(15), c.descTextColor, 'regular', { lineHeight: 20 * scale }),
    toUserLabel: text(16, c.descLightTextColor),
    toUserInput: text(16, c.textColor),
    archiveHeadingText: plain(15, c.textColor, 'medium'),
    archiveHeadingIcon: square(20, { marginStart: GUTTER + 20 }),
    subscriptionHeadingText: plain(15, c.textColor, 'medium'),
    messageActionButton: plain(10, c.textIconColor, 'medium'),
    messageErrorMessage: plain(10, c.warningColor, 'medium'),
    messageErrorIcon: square(10),
    messageSpinnerIcon: square(10),
    messageActionButtonSeparator: { width: hairline, backgroundColor: c.borderColor },
    restrictionMessage: text(twice(16), c.descTextColor, 'medium', { textAlign: 'center' }),
    restrictionAction: text(twice(16), c.primaryColor, 'bold', { textAlign: 'center' }),
    restrictionActionIcon: square(16),

    profileAlbumHeaderText: text(17, c.headingsColor, 'semiBold'),
    profileAlbumText: text(13, c.textColor),
    boxTitle: { ...text(16, c.textColor, 'semiBold'), ...ownTitle },
    changeVideoThumbTitle: text(17, c.headingsColor, 'semiBold'),
    uploadImageText: text(15, c.primaryColor, 'medium'),
    boxDesc: text(13, c.descTextColor),
    moveToText: text(16, c.textColor),
    folderTitle: { ...text(16, c.textColor, 'medium'), ...ownTitle },
    documentTitle: { ...text(16, c.textColor, 'medium'), ...ownTitle },
    documentMeta: text(13, c.descLightTextColor),
    webVideoPlayer: { borderRadius: 0, backgroundColor: c.blackColor },
    localVideoContainer: { borderRadius: 0, overflow: 'hidden', backgroundColor: c.blackColor },
    localVideoPlayer: { width: '100%', height: '100%', borderRadius: 0 },
    offlineVideoContainer: { ...center, borderRadius: 0, backgroundColor: c.blackColor },

    blogItemTitle: { ...text(15, c.textColor, 'semiBold'), ...ownTitle },
    blogItemImageStyle: square(100, {
      borderRadius: 14,
      overflow: 'hidden',
      borderWidth: 1,
      borderColor: tint(c.blackColor, 0.08),
    }),
    blogItemAuthorText: text(13, c.descLightTextColor, 'regular', { marginTop: 8 }),
  });
}
