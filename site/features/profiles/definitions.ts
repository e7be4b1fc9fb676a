/*
 * Holds the fixed set of profile questions, in groups, with the ids by which answers are stored
 * and options are chosen. Storing, showing and searching all look fields up here, so a changed id
 * cuts existing answers off from their question. Options are either a list of choices with ids or,
 * for dates, a record with the years on offer, and readers have to tell the two apart.
 */
import type { ProfileFieldRecord, ProfileGroupRecord, ProfileOptionRecord } from '@/records/profile';

import { types } from '../members/present';

type Type = ProfileFieldRecord['type'];

/**
 * Options are a list for choices and a record for dates, and are missing for free text. Code that
 * needs names must test for a list first.
 */
export type FieldDefinition = {
  id: number;
  type: Type;
  name: string;
  help?: string;
  isRequired?: boolean;
  options?: ProfileFieldRecord['options'];
};

export type GroupDefinition = Pick<ProfileGroupRecord, 'id' | 'name'> & {
  isRepeated?: boolean; // holds several entries of the same fields
  fields: readonly FieldDefinition[];
};

/**
 * Ids follow the position: choices(261, …) gives 'Old Harbour' 261 and 'Further away' 265. A name
 * put in the middle shifts the ids after it, so new ones belong at the end. Names are compared as
 * written when an answer is checked, so 'Tea &amp; cake' has to arrive with its entity.
 */
const choices = (first: number, names: readonly string[]): ProfileOptionRecord[] =>
  names.map((name, at) => ({ id: first + at, name }));

/**
 * Paths are drawn on a grid of 24 by 24; anything outside it is cut off.
 */
const drawing = (path: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 24 24"><path fill="#000000" d="${path}"/></svg>`;

/** Signs of our own: a bird, a camera, a letter. */
const networks: ProfileOptionRecord[] = [
  {
    id: 391,
    name: 'Twitter',
    value: 'twitter',
    icon: drawing('M3 6c3 3 6 4 9 4 0-4 5-6 8-3l2-1-1 3c0 8-10 13-18 8 3 0 5-1 6-2-3-1-5-4-6-9z'),
  },
  {
    id: 392,
    name: 'Instagram',
    value: 'instagram',
    icon: drawing(
      'M6 3h12a3 3 0 013 3v12a3 3 0 01-3 3H6a3 3 0 01-3-3V6a3 3 0 013-3zm6 4a5 5 0 100 10 5 5 0 000-10zm0 2a3 3 0 110 6 3 3 0 010-6z',
    ),
  },
  {
    id: 393,
    name: 'Facebook',
    value: 'facebook',
    icon: drawing('M14 21v-8h3l1-4h-4V7c0-1 1-2 2-2h2V2h-3c-3 0-5 2-5 5v2H7v4h3v8z'),
  },
];

/**
 * Ninety years, newest first, from 2010 down to 1921. Each call makes its own list, so the two
 * date fields share none.
 */
const years = () => Array.from({ length: 90 }, (_, at) => ({ name: String(2010 - at) }));

/**
 * The answers to this field and the next are kept in the member's own row and not among the
 * profile values, so storing and showing treat both ids apart.
 */
export const nameField = 21;
export const typeField = 25;
/**
 * Member types get ids by their position in the types record: the first is 251, the second 252.
 * Storing and showing subtract this number to find the type again, so the order of that record
 * matters.
 */
export const firstType = 251; // id of the first option

/** The community's questions to its members: one of every kind that sites know. */
export const groups: readonly GroupDefinition[] = [
  {
    id: 2,
    name: 'Details',
    fields: [
      { id: nameField, type: 'textbox', name: 'Name', isRequired: true },
      { id: 22, type: 'textarea', name: 'About me', help: 'What neighbours might like to know.' },
      { id: 23, type: 'datebox', name: 'Birthday', options: { year: years() } },
      {
        id: 24,
        type: 'gender',
        name: 'Gender',
        options: [
          { id: 241, name: 'Female', value: 'her' },
          { id: 242, name: 'Male', value: 'his' },
          { id: 243, name: 'Prefer not to answer', value: 'their' },
        ],
      },
      {
        id: typeField,
        type: 'membertypes',
        name: 'Member type',
        options: Object.values(types).map(({ name }, at) => ({ id: firstType + at, name })),
      },
      {
        id: 26,
        type: 'selectbox',
        name: 'Part of town',
        options: choices(261, [
          'Old Harbour',
          'Lighthouse Hill',
          'Market Quarter',
          'North Quay',
          'Further away',
        ]),
      },
    ],
  },
  {
    id: 3,
    name: 'Contact',
    fields: [
      { id: 31, type: 'textbox', name: 'Mail for neighbours' },
      { id: 32, type: 'telephone', name: 'Telephone' },
      { id: 33, type: 'url', name: 'Website' },
      { id: 34, type: 'website', name: 'Project page' },
      { id: 35, type: 'email', name: 'Workshop mail' },
      { id: 39, type: 'socialnetworks', name: 'Elsewhere', options: networks },
    ],
  },
  {
    id: 4,
    name: 'Around the harbour',
    fields: [
      { id: 41, type: 'number', name: 'Years by the sea' },
      {
        id: 42,
        type: 'checkbox',
        name: 'I like to help with',
        options: choices(421, ['Garden', 'Boats', 'Choir', 'Repair café', 'Festival', 'Tea &amp; cake']),
      },
      {
        id: 43,
        type: 'multiselectbox',
        name: 'Languages',
        options: choices(431, ['English', 'German', 'Swedish', 'French', 'Arabic', 'Japanese']),
      },
      {
        id: 44,
        type: 'radio',
        name: 'Best time',
        options: choices(441, ['Mornings', 'Afternoons', 'Evenings']),
      },
    ],
  },
  {
    id: 5,
    name: 'What I have worked as',
    isRepeated: true,
    fields: [
      { id: 51, type: 'textbox', name: 'Work' },
      { id: 52, type: 'textbox', name: 'Where' },
      { id: 53, type: 'datebox', name: 'Since', options: { year: years() } },
    ],
  },
];

/**
 * Takes an id from a path as text, too: '5' finds the repeated group. A missing id becomes NaN,
 * which equals nothing, so the result is undefined.
 */
export const groupOf = (id: unknown) => groups.find(group => group.id === Number(id));
/**
 * Searches across all groups, so field ids must be unique among all of them and not just within
 * one; of two alike, the first would win.
 */
export const fieldOf = (id: number) => groups.flatMap(({ fields }) => fields).find(field => field.id === id);
