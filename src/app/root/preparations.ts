type Preparation = () => Promise<unknown>;

const preparations: Preparation[] = [];

/** What a feature needs open before anything is drawn; run in turn, beside the making of the store. */
export const addPreparation = (prepare: Preparation) => {
  preparations.push(prepare);
};

export async function prepareApp(): Promise<void> {
  for (const prepare of preparations) await prepare();
}
