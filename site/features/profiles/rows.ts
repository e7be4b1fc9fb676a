/** Lists for several choices, a record for links by network. */
export type Value = string | readonly string[] | Readonly<Record<string, string>>;

export type ProfileValueRow = {
  id: number; // of a repeated entry it stands for the field
  member: number;
  field: number;
  place: number; // of the entry among the repeated ones, from 1; 0 elsewhere
  value: Value;
  visibility: string;
};

declare module '../../core/types' {
  interface Tables {
    profileValues: ProfileValueRow;
  }
}
