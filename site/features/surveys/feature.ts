/*
 * Serves one survey form: members can read it, send an entry and read the entries. The form is put
 * together once, when the module loads, and its fields are numbered by their place in the list;
 * answers arrive under those numbers. add() checks the required fields before it stores the rest
 * of the body as one row, and the results route spreads the stored answers out again. All three
 * handlers go through find(), which refuses any form but the one here.
 */
import type { SurveyFieldRecord, SurveyRecord } from '@/records/account';

import { stamp } from '../../core/clock';
import { refuse, text } from '../../core/manners';
import { languageOf } from '../../core/pages';
import type { Ask, Feature, Fields } from '../../core/types';
import { say } from '../../core/words';

type SurveyEntryRow = { id: number; form: number; member: number; sent: string; answers: Fields };

declare module '../../core/types' {
  interface Tables {
    surveyEntries: SurveyEntryRow;
  }
}

/**
 * The whole text is lowered, markup included: '<em>Perhaps</em>' gets the value
 * '<em>perhaps</em>'.
 */
const choices = (...names: string[]) => names.map(name => ({ text: name, value: name.toLowerCase() }));
/**
 * The number must equal the field's place in the list, counted from 1. The likert field is fifth,
 * so inputs(5, …) gives the ids 5.1 and 5.2 and the names row51 and row52; a field put in above it
 * means changing the 5 and the 8.
 */
const inputs = (field: number, ...labels: string[]) =>
  labels.map((label, at) => ({ id: `${field}.${at + 1}`, label, name: `row${field}${at + 1}` }));

/** One field of each kind. */
const fields: (Partial<SurveyFieldRecord> & Pick<SurveyFieldRecord, 'type'>)[] = [
  { type: 'text', label: 'Your name', defaultValue: '{user:display_name}', isRequired: true },
  { type: 'hidden', label: 'Email', defaultValue: '{user:user_email}' },
  { type: 'number', label: 'Days you can help' },
  { type: 'date', label: 'First free day' },
  {
    type: 'likert',
    label: 'How was last summer?',
    isRequired: true,
    errorMessage: 'Please rate one of them.',
    choices: choices('Poor', 'Fair', 'Good', 'Great'),
    inputs: inputs(5, 'The regatta', 'The harbour dinner'),
  },
  { type: 'rank', label: 'What matters most?', choices: choices('Food', 'Music', 'Boats') },
  { type: 'radio', label: 'Do you come by boat?', choices: choices('Yes', 'No', '<em>Perhaps</em>') },
  {
    type: 'checkbox',
    label: 'What can you bring?',
    choices: choices('Tables', 'Lights', 'Cake'),
    inputs: inputs(8, 'Tables', 'Lights', 'Cake'),
  },
  { type: 'section', label: '' },
  { type: 'html', label: '', content: '<p>We read <strong>every</strong> answer.</p>' },
  { type: 'select', label: 'Best month', choices: choices('June', 'July', 'August') },
  { type: 'textarea', label: 'Anything else?', placeholder: 'Wishes, warnings, recipes' },
];

const form: SurveyRecord = {
  title: 'Summer party',
  description: 'Five minutes that decide on the menu.',
  button: { text: 'Send answers' },
  fields: fields.map((field, at) => ({ id: at + 1, label: '', visibility: 'visible', ...field })),
};
const formId = 1;

function find({ params }: Ask): SurveyRecord {
  // An id that is no number becomes NaN, equals nothing and is refused too.
  return Number(params.id) === formId ? form : refuse(404, 'not_found', 'Form not found');
}

function add(ask: Ask) {
  const { site, me, body } = ask;
  // A field with rows is missing only if all its rows are empty: an answer to 5.1 alone is enough
  // for field 5. A field without rows is looked up by its own id.
  const missing = find(ask).fields.filter(({ id, isRequired, inputs: rows }) => {
    const keys = rows?.map(row => row.id) ?? [id];
    return isRequired && keys.every(key => text(body[key]) === '');
  });
  // The refusal comes before the row is added, so a rejected entry leaves no trace in the table.
  if (missing.length > 0)
    refuse(400, 'gform_validation', 'There was a problem with your submission.', {
      validation_messages: Object.fromEntries(
        missing.map(({ id }) => [id, say(languageOf(ask), 'This field is required.')]),
      ),
    });
  // form_id is split off so that it isn't stored among the answers.
  const { form_id: _form, ...answers } = body;
  const row = { form: formId, member: me?.id ?? 0, sent: stamp(site.now()), answers };
  const { id, sent } = site.db.surveyEntries.add(row);
  // The answers come first, so a body with its own id or created_by can't replace the real ones.
  return { ...answers, id, form_id: formId, date_created: sent, created_by: row.member };
}

export const feature: Feature = {
  name: 'surveys',
  firstIds: { surveyEntries: 3_200_001 },
  routes(on) {
    const path = 'gf/v2/forms/:id';
    on.get(path, 'member', find);
    on.post(`${path}/entries`, 'member', add);
    on.get(`${path}/results`, 'member', ask => {
      // Called only for its refusal; the form itself isn't needed.
      find(ask);
      return ask.site.db.surveyEntries.all().map(({ id, answers }) => ({ ...answers, id }));
    });
  },
};
