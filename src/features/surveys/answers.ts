/*
 * Holds the rules for survey answers, apart from any drawing: default values, the order of
 * rankings, which fields show, which are still empty and which control each type gets. Entries are
 * keyed by field id, or by input id where a field has several inputs. The functions are pure and
 * return new objects or arrays, leaving their arguments unchanged.
 */
import type { SurveyBody, SurveyFieldRecord, SurveyRecord } from '@/records/account';

export type Entries = SurveyBody;

/** What a form may ask the app to fill in. */
export interface MemberData {
  displayName?: string;
  firstName?: string;
  email?: string;
  login?: string;
}

/**
 * A default value is replaced only when it equals one of these keys as a whole; inside a longer
 * text it stays as written.
 */
const placeholders: Readonly<Record<string, keyof MemberData>> = {
  '{user:display_name}': 'displayName',
  '{user:first_name}': 'firstName',
  '{user:user_email}': 'email',
  '{user:user_login}': 'login',
};

export const choicesOf = ({ choices }: SurveyFieldRecord) => choices || [];
export const inputsOf = ({ inputs }: SurveyFieldRecord) => inputs ?? [];

/**
 * The choices as a member has ranked them, from their values joined by commas. Values may hold commas themselves, so each
 * is looked for as a whole.
 */
export function inOrder<C extends { value: string }>(choices: readonly C[], ranking: string): C[] {
  // Longer values go first so that one isn't mistaken for its own beginning. With "a" and "a,b" as
  // values, the ranking "a,b" must match the second; trying "a" first would leave a "b," that
  // matches nothing. The copy is needed because sort works in place.
  const longestFirst = [...choices].sort((a, b) => b.value.length - a.value.length);
  const ranked: C[] = [];
  // The added comma ends the last value like the others, so "re" can't match the start of "red,".
  for (let rest = `${ranking},`; rest;) {
    const next = longestFirst.find(choice => !ranked.includes(choice) && rest.startsWith(`${choice.value},`));
    // An unknown or repeated value ends the reading here. Choices not ranked by then follow in the
    // form's own order, so none is lost.
    if (!next) break;
    ranked.push(next);
    rest = rest.slice(next.value.length + 1);
  }
  return [...ranked, ...choices.filter(choice => !ranked.includes(choice))];
}

function defaultOf(field: SurveyFieldRecord, member: MemberData): string | undefined {
  const { type, defaultValue = '' } = field;
  const wanted = placeholders[defaultValue];
  // Stays undefined when the member's data lacks this item.
  if (wanted) return member[wanted];
  // An untouched ranking starts as the order shown, so a member who agrees with it needn't drag
  // anything for it to count as an answer.
  if (type === 'rank' && !defaultValue)
    return choicesOf(field)
      .map(({ value }) => value)
      .join(',');
  return defaultValue || undefined;
}

/** Fields that don't show are filled too: the site wants their answers. */
export function fillDefaults(
  { fields }: SurveyRecord,
  entries: Entries,
  member: MemberData,
  keepsAnswers: boolean,
): Entries {
  const filled = { ...entries };
  // With keepsAnswers only undefined entries are filled, so a text that the member has cleared to
  // '' stays empty. Without it the default replaces what was there, even if that default is
  // undefined.
  for (const field of fields)
    if (!keepsAnswers || filled[field.id] === undefined) filled[field.id] = defaultOf(field, member);
  return filled;
}

export const isShown = ({ visibility, type }: SurveyFieldRecord) =>
  visibility === 'visible' && type !== 'hidden';

const isLikert = ({ type }: SurveyFieldRecord) => type === 'likert' || type === 'survey';
const withoutAnswer = ['page', 'html', 'section'];

/**
 * Fields with several inputs hold their answers under the input ids, so those are looked at
 * instead of the field's id. A single ticked box or answered likert row is enough to make the
 * field not empty.
 */
function isEmpty(field: SurveyFieldRecord, entries: Entries): boolean {
  if (withoutAnswer.includes(field.type)) return false;
  const inputs = inputsOf(field);
  if (field.type === 'checkbox' || (isLikert(field) && inputs.length > 0))
    return inputs.every(({ id }) => !entries[id]);
  return !entries[field.id];
}

/** The messages of required fields that have no answer, by field. */
export const findEmptyFields = (
  fields: readonly SurveyFieldRecord[],
  entries: Entries,
  usualMessage: string,
): Readonly<Record<number, string>> =>
  Object.fromEntries(
    fields
      .filter(field => isShown(field) && field.isRequired && isEmpty(field, entries))
      .map(({ id, errorMessage }) => [id, errorMessage || usualMessage]),
  );

type Kind =
  | 'line'
  | 'text'
  | 'date'
  | 'likert'
  | 'rank'
  | 'radio'
  | 'checkbox'
  | 'select'
  | 'html'
  | 'section'
  | 'none';

const kinds: Readonly<Record<string, Kind>> = {
  '': 'line',
  text: 'line',
  number: 'line',
  date: 'date',
  likert: 'likert',
  survey: 'likert',
  rank: 'rank',
  radio: 'radio',
  checkbox: 'checkbox',
  textarea: 'text',
  select: 'select',
  html: 'html',
  section: 'section',
};

export function kindOf({ type, inputType }: SurveyFieldRecord): Kind {
  // Must come before the table: types that contain "post" aren't listed there, and their inputType
  // decides between a single line and a long text.
  if (type.includes('post')) return inputType === 'text' ? 'line' : 'text';
  return kinds[type] ?? 'none';
}
