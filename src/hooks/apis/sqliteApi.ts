import { filter, hookApi } from '../define';

type Columns = Record<string, { type: string; nullable?: boolean; primary?: boolean }>;

/** Courses kept on the phone. */
export const createSqliteApi = () =>
  hookApi(
    {
      /** Changes the table of lessons; read once. */
      lessonEntities: filter<(columns: Columns) => Columns>(),
    },
    { enabled: true },
    api => ({ disableSqlite: () => (api.enabled = false) }),
  );
