/*
 * Shows one document in a sheet: a header with a close button and actions, then the icon, name,
 * preview button, description and comments. The record comes from the cache or from the caller and
 * is turned into one view model, which both halves share. Changes go out as dispatched requests,
 * while the sheet keeps reading the record from the store. It closes itself when the store reports
 * this document as deleted.
 */
import { useEffect, useMemo, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { getApi } from '@/api/getApi';
import { formatDate } from '@/common/dates';
import { i18n, t } from '@/config/languages/i18n';
import { siteSizeText } from '@/config/languages/wording';
import { GUTTER } from '@/config/theme/dimensions';
import { dotted } from '@/config/theme/rtl';
import { PhotoDescription } from '@/kits/files/description/PhotoDescription';
import { navigateToReport } from '@/kits/people/navigateToReport';
import { getUsersMap } from '@/kits/people/users/usersCache';
import { Piece } from '@/kits/pieces';
import { navigateAction } from '@/navigation/navigateAction';
import { useToUserBasedOnSettings } from '@/navigation/toUserBasedOnSettings';
import type { ScreenNavigation } from '@/navigation/types';
import type { DocumentRecord } from '@/records/media';
import { useAppDispatch, useAppSelector, useAppStore } from '@/store/hooks';
import { isActivityComponentEnabled } from '@/store/platformSettings';
import { useTheme } from '@/store/useTheme';
import { type DocumentViewModel, documentToViewModel } from '@/store/viewModels/media';
import { ActionSheetButton } from '@/ui/actions/ActionSheetButton';
import { AppButton } from '@/ui/buttons/AppButton';
import { BottomSheetCloseButton } from '@/ui/buttons/BottomSheetCloseButton';
import { AuthWrapper } from '@/ui/guests/AuthWrapper';
import { Icon } from '@/ui/icons/Icon';
import { ProgressRing } from '@/ui/ProgressRing';
import { tell } from '@/ui/toasts/tell';

import { deleteDocumentSuccess, documentUpdateRequest } from '../data/documentActions';
import { getDocumentById } from '../data/documentsCache';
import { documentActionButtons } from '../documentActionButtons';
import { DocumentIcon } from '../list/DocumentItem';
import { displayName } from '../names';
import { askForName } from './askForName';
import { DocumentPrivacyOptions } from './DocumentPrivacyOptions';
import { PicturePreview } from './PicturePreview';
import { usePreview } from './usePreview';

interface Props {
  cacheId: string;
  record?: DocumentRecord; // of a message or a discussion, whose documents no list has brought
  navigation: ScreenNavigation;
  handleClose(): void;
  openMoveModal(): void;
}

/** A removed document takes its sheet along. */
function useCloseOnDelete({ cacheId, handleClose }: Props) {
  const state = useAppSelector(({ documents }) => documents.deleteState);
  // Holds the state found at mounting, so a deletion that ended before the sheet opened does not
  // close it.
  const before = useRef(state);
  useEffect(() => {
    const isNew = state !== before.current;
    before.current = state;
    // The delete state is not tied to this sheet; comparing its data with the cache key keeps the
    // sheet open when another item is removed.
    if (isNew && state.success && state.data === cacheId) handleClose();
  });
}

/** One document: what it is, who shared it, and everything that can be done with it. */
export function DocumentSingle(props: Props) {
  useCloseOnDelete(props);
  const { colors } = useTheme();
  const { cacheId, record: given, handleClose } = props;
  // The cached record wins, so an update to it shows here. The given one serves for documents that
  // the cache lacks.
  const record = useAppSelector(state => getDocumentById(state)(cacheId)) ?? given;
  const document = useMemo(() => record && documentToViewModel(record), [record]);
  return (
    <View style={styles.sheet}>
      <View style={styles.header}>
        <BottomSheetCloseButton onClose={handleClose} colors={colors} />
        {document ? <Options {...props} document={document} /> : null}
      </View>
      {document ? <Content {...props} document={document} /> : null}
    </View>
  );
}

type PartProps = Props & { document: DocumentViewModel };

/**
 * Gathers what the action buttons need and owns the privacy picker. Which buttons appear is
 * decided in documentActionButtons; this component supplies the callbacks, with one for reporting
 * where can_report is set.
 */
function Options({ document, navigation, handleClose, openMoveModal }: PartProps) {
  const { colors } = useTheme();
  const dispatch = useAppDispatch();
  const token = useAppSelector(state => state.auth.token);
  const hasActivities = useAppSelector(isActivityComponentEnabled);
  const [isChoosingPrivacy, setChoosingPrivacy] = useState(false);
  const rename = async () => {
    const title = await askForName(document.title ?? '', document.extension);
    // An answer without a title sends nothing, and the old name stays.
    if (title) dispatch(documentUpdateRequest(document, { title }));
  };
  const buttons = documentActionButtons(document, {
    token,
    showToast: tell,
    openPrivacyModal: () => setChoosingPrivacy(true),
    openMoveModal,
    rename: () => void rename(),
    // The sheet closes before the post opens, so that it does not stay above the new screen.
    openPost(id) {
      handleClose();
      navigation.dispatch(navigateAction({ name: 'ActivitySingleScreen', params: { id } }));
    },
    isActivityComponentEnabled: hasActivities,
    onReport: document.can_report ? navigateToReport('document') : undefined,
  });
  return (
    <>
      <ActionSheetButton
        actionButtons={buttons}
        object={document}
        headerProps={{ title: displayName(document) }}
        touchableStyle={styles.options}
        renderButton={() => (
          <Icon fontIconName="ellipsis-h" weight={300} size={24} tintColor={colors.textIconColor} />
        )}
      />
      <DocumentPrivacyOptions
        visible={isChoosingPrivacy}
        selectedPrivacy={document.privacy}
        onRequestClose={() => setChoosingPrivacy(false)}
        onPrivacySelect={({ value }) => {
          // Closes in either case: choosing the present privacy sends no request but still ends
          // the picker.
          setChoosingPrivacy(false);
          if (value !== document.privacy) dispatch(documentUpdateRequest(document, { privacy: value }));
        }}
      />
    </>
  );
}

const activityBarDelay = 300; // ms in which the sheet comes up

/**
 * Turns true once, after the delay, so the comments are not mounted while the sheet is still
 * moving. The cleanup stops the timer if the sheet goes away earlier.
 */
function useIsSettled() {
  const [isSettled, setSettled] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setSettled(true), activityBarDelay);
    return () => clearTimeout(timer);
  }, []);
  return isSettled;
}

/**
 * Lays out the body of the sheet. The preview and its progress come from usePreview, the author
 * from the users cache, and the comments wait for useIsSettled, a login and an activity id.
 */
function Content({ document, navigation, handleClose }: PartProps) {
  const { global, colors } = useTheme();
  const dispatch = useAppDispatch();
  // Taken from the store without subscribing: the config is read at the moment of the request, and
  // changes to it cause no rendering here.
  const { getState } = useAppStore();
  const toUserBasedOnSettings = useToUserBasedOnSettings(navigation);
  const isLoggedIn = useAppSelector(state => state.auth.isLoggedIn);
  const author = useAppSelector(state => getUsersMap(state).get(String(document.userId)));
  const isSettled = useIsSettled();
  // An undefined progress shows no ring. A progress of 0 shows a ring without a value, and 50
  // becomes 0.5, as the ring is given a fraction.
  const { progress, open, picture, closePicture } = usePreview(document);
  const { id = 0, activityId, dateModified, extension_description: kind, size } = document;
  // The cached user is preferred, then the one in the document, and last a minimal one made from
  // its id and name, so the description is given an author in each case.
  const user = author ?? document.user ?? { id: document.userId, name: document.displayName };
  // askForNewest fetches the document again and looks for its id among results that are not
  // folders, as a folder may have the same number; if none matches it gives undefined. onGone
  // dispatches deleteDocumentSuccess itself, with no delete request sent from here.
  return (
    <>
      <View style={styles.middle}>
        <DocumentIcon document={document} size={67} />
        <View style={styles.names}>
          <Text role="heading" style={[global.documentTitle, styles.name]}>
            {displayName(document)}
          </Text>
          <Text style={global.documentMeta}>{dotted([kind, size && siteSizeText(size)])}</Text>
        </View>
        <AuthWrapper>
          <AppButton
            global={global}
            isSecondary
            label={t('documents:tapToPreview')}
            onPress={open}
            style={styles.preview}
          >
            {progress === undefined ? null : (
              <ProgressRing
                size={25}
                thickness={2}
                progress={progress ? progress / 100 : undefined}
                color={colors.primaryColor}
                unfilledColor={colors.borderColor}
              />
            )}
          </AppButton>
        </AuthWrapper>
      </View>
      <View style={styles.description}>
        <PhotoDescription
          user={user}
          date={dateModified ? formatDate(i18n.language, false, 'll')(dateModified) : ''}
          description={document.description}
          userPermissions={document.userPermissions}
          toUserBasedOnSettings={toUserBasedOnSettings}
          handleClose={handleClose}
          askForNewest={() =>
            getApi(getState().config)
              .fetchDocumentsFull({ include: [id] })
              .then(({ data }) => data.find(found => found.id === id && found.type !== 'folder')?.description)
          }
          updateDescription={content => dispatch(documentUpdateRequest(document, { content }))}
        />
      </View>
      {isSettled && isLoggedIn && activityId ? (
        <Piece
          piece="PhotoComments"
          id={id}
          activityId={activityId}
          navigation={navigation}
          closeModal={handleClose}
          onGone={() =>
            dispatch(deleteDocumentSuccess(id, { deleted: true, previous: { id, type: 'document' } }))
          }
          containerStyle={[styles.activity, { borderTopColor: colors.borderColor }]}
        />
      ) : null}
      <PicturePreview path={picture} title={document.title} close={closePicture} />
    </>
  );
}

/**
 * The header's end padding is 10 less than its start: the icon of 24 centred in a button of 44 has
 * 10 free on each side, so the glyph ends at the gutter. The middle part takes the spare height
 * and pushes the description down.
 */
const styles = StyleSheet.create({
  sheet: { flex: 1 },
  header: {
    height: 60,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingStart: GUTTER,
    paddingEnd: GUTTER - 10,
  },
  options: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 20, paddingHorizontal: GUTTER },
  names: { alignItems: 'center', gap: 4 },
  name: { textAlign: 'center', maxWidth: 280 },
  preview: { minWidth: 190 },
  description: { paddingHorizontal: GUTTER, paddingBottom: GUTTER },
  activity: { minHeight: 60, borderTopWidth: StyleSheet.hairlineWidth },
});
