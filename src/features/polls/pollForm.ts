import { withNewest } from '@/common/records';
import type { PollOptionRecord, PollRecord } from '@/records/activity';
import { pollToViewModel } from '@/store/viewModels/polls';

import { LIMIT_OPTION_TEXT, type PollFormData } from './pollActions';

export type FormOption = PollFormData['options'][number] & { value: string }; // its key while the form is open

export interface PollForm {
  question: string;
  options: readonly FormOption[];
  allowMultiple: boolean;
  allowNew: boolean;
  duration: number; // days
  known: readonly number[]; // options that stood there when it was opened
  begunOn?: PollFormData; // of a poll that is changed: how it was then
}

const leastOptions = 2;

const settingNames = [
  'question',
  'settings_allow_multiple_options',
  'settings_allow_new_option',
  'settings_duration',
] as const;

let made = 0;
const keyed = (option: Omit<FormOption, 'value'>): FormOption => ({ ...option, value: `option-${made++}` });

const numbered = (options: readonly FormOption[]): FormOption[] =>
  options.map((option, place) => ({ ...option, option_order: place }));

const empty = (place: number) => keyed({ option_title: '', option_order: place });

export function startForm(record: PollRecord | undefined): PollForm {
  if (!record)
    return {
      question: '',
      options: [empty(0), empty(1)],
      allowMultiple: false,
      allowNew: false,
      duration: 3,
      known: [],
    };
  const { question, options, allowMultiple, allowNew, duration } = pollToViewModel(record);
  const form = {
    question,
    options: options.map(({ option_title, option_order, id, user_id, total_votes }) =>
      keyed({ option_title, option_order, id, user_id, total_votes }),
    ),
    allowMultiple,
    allowNew,
    duration,
    known: options.map(({ id }) => id),
  };
  return { ...form, begunOn: toFormData(form) };
}

/** After a restart the keys begin anew. */
export const reopen = (form: PollForm): PollForm => ({ ...form, options: form.options.map(keyed) });

export const addOption = (options: readonly FormOption[]): FormOption[] => [
  ...options,
  empty(options.length),
];

export const mayRemove = (options: readonly FormOption[]): boolean => options.length > leastOptions;

export const removeOption = (options: readonly FormOption[], value: string): readonly FormOption[] =>
  mayRemove(options) ? numbered(options.filter(option => option.value !== value)) : options;

export const reorderOptions = numbered;

/** A text that would grow too long stays as it was. */
export const renameOption = (
  options: readonly FormOption[],
  value: string,
  title: string,
): readonly FormOption[] =>
  title.length > LIMIT_OPTION_TEXT
    ? options
    : options.map(option => (option.value === value ? { ...option, option_title: title } : option));

export const isComplete = ({ question, options }: PollForm): boolean =>
  question !== '' && options.length > 0 && options.every(({ option_title: title }) => title !== '');

export const toFormData = (form: PollForm): PollFormData => ({
  question: form.question,
  options: form.options.map(({ value: _value, ...option }) => option),
  settings_allow_multiple_options: form.allowMultiple,
  settings_allow_new_option: form.allowNew,
  settings_duration: form.duration,
});

/**
 * The site takes a poll's options as a whole: what is missing goes, with all its votes. So what others have added while
 * the form was open comes along, and what was removed elsewhere doesn't come back.
 */
function withOthers(
  options: PollFormData['options'],
  known: readonly number[],
  now: readonly PollOptionRecord[],
): PollFormData['options'] {
  const present = new Set(now.map(({ id }) => id));
  const own = options.filter(({ id }) => id === undefined || present.has(id));
  const others = now.filter(({ id }) => !known.includes(id));
  return [
    ...own,
    ...others.map(({ id, user_id, option_title, total_votes }) => ({
      id,
      user_id,
      option_title,
      total_votes,
    })),
  ].map((option, place) => ({ ...option, option_order: place }));
}

/** What the member has changed in a poll, over what others have made of it since the form opened. */
export function overNewest<P extends PollFormData>(
  poll: P,
  now: PollRecord,
  known: readonly number[],
  begunOn?: PollFormData,
): P {
  const options = withOthers(poll.options, known, now.options);
  if (!begunOn) return { ...poll, options };
  const newest = toFormData(startForm(now));
  const titleIn = (list: PollFormData['options'], wanted?: number) =>
    list.find(({ id }) => id !== undefined && id === wanted)?.option_title;
  const untouched = settingNames.filter(name => poll[name] === begunOn[name]);
  return {
    ...poll,
    ...withNewest<PollFormData>(poll, newest, untouched),
    options: options.map(option =>
      option.option_title === titleIn(begunOn.options, option.id)
        ? { ...option, option_title: titleIn(newest.options, option.id) ?? option.option_title }
        : option,
    ),
  };
}

/** Members' own answers and those with votes look settled, though they can still be changed. */
export const isOpenToChange = (
  { user_id: author, total_votes: votes }: FormOption,
  memberId?: number,
): boolean => (!author || author === memberId) && !votes;
