/*
 * Lays out the fields of one group in a column, where customers' code may replace a whole field or
 * just its input. ProfileGroup passes the shared group props on to each field along with its
 * record, and ProfileItem builds the name, audience, input, help and error from them. Nothing is
 * kept here: values and errors come from the screen above, and input goes back through the
 * handlers in the same props.
 */
import { StyleSheet, Text, View } from 'react-native';

import { stripHTMLTags, titleTrim } from '@/common/text';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { ProfileFieldRecord } from '@/records/profile';

import { type FieldError, messageOf } from './editValues';
import { ProfileItemField } from './ProfileItemField';
import { ProfileItemVisibility } from './ProfileItemVisibility';
import type { GroupProps, RowProps } from './types';

/**
 * Needs no more than the error and the theme, so it can stand apart from a field's row. The alert
 * role lets screen readers announce the text when it appears.
 */
export const ProfileItemError = ({
  error,
  global,
  colors,
}: Pick<GroupProps, 'global' | 'colors'> & { error: FieldError }) => (
  <Text role="alert" style={[global.inputDesc, { color: colors.warningColor }]}>
    {messageOf(error)}
  </Text>
);

/** A field: its name and who sees it, the input, help, and what the site had against the last answer. */
function ProfileItem(props: RowProps & { styles: object }) {
  const { formItem: field, errors, global, colors } = props;
  // A missing description, or one made of nothing but tags, should end up as an empty string, and
  // then no help line is drawn.
  const help = titleTrim(stripHTMLTags(field.description?.rendered ?? ''));
  // Errors are keyed by field id and may be null as a whole, as they are before a save has brought
  // any.
  const error = errors?.[field.id];
  // Read while rendering, not when the module loads, so the registry's setup at that moment
  // decides which input is used.
  const { EditProfileInputComponent } = getExternalCodeSetup().profileScreenHooksApi;
  return (
    <View style={styles.container}>
      <View style={styles.head}>
        <Text style={[global.profileInputLabel, styles.title]}>{field.alternate_name || field.name}</Text>
        {field.allow_custom_visibility === 'disabled' ? null : <ProfileItemVisibility {...props} />}
      </View>
      <HookComponent
        Custom={EditProfileInputComponent}
        own={<ProfileItemField {...props} />}
        {...props}
        DefaultComponent={ProfileItemField}
      />
      {help ? <Text style={global.profileInputDesc}>{help}</Text> : null}
      {error ? <ProfileItemError error={error} global={global} colors={colors} /> : null}
    </View>
  );
}

interface Props extends GroupProps {
  fields: readonly ProfileFieldRecord[];
}

/** Inputs keep what they show by themselves; another value of the site's begins a field anew. */
const keyOf = ({ id, data }: ProfileFieldRecord) => `${id} ${JSON.stringify(data?.value?.raw)}`;

/** The fields of one group, to be filled in. */
export const ProfileGroup = ({ fields, ...group }: Props) => (
  <View style={styles.group}>
    {fields.map(field => (
      <HookComponent
        key={keyOf(field)}
        Custom={getExternalCodeSetup().profileScreenHooksApi.EditProfileItem}
        Default={ProfileItem}
        {...group}
        formItem={field}
        styles={styles}
      />
    ))}
  </View>
);

/**
 * Also handed to each item as a prop, so a customer's own item can use the same spacing.
 */
const styles = StyleSheet.create({
  group: { gap: 24 },
  container: { gap: 8 },
  head: { flexDirection: 'row', alignItems: 'center', minHeight: 32 },
  title: { flex: 1 },
});
