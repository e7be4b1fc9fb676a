/*
 * Holds the edit mode and the chosen ids for a grid; switching the mode either way empties the
 * choice.
 */
import { useCallback, useMemo, useState } from 'react';

const nothing: ReadonlySet<number> = new Set();

/** The photos that a member chooses, to do something with all of them. */
export function useSelection(isAlwaysOn: boolean) {
  const [editing, setEditing] = useState(isAlwaysOn);
  const [selected, setSelected] = useState(nothing);
  const toggle = useCallback(
    (id: number) =>
      setSelected(before => {
        // A copy, since React would skip the update if the same Set came back.
        const next = new Set(before);
        // `delete` returns false for an id that wasn't there, which is then added.
        if (!next.delete(id)) next.add(id);
        return next;
      }),
    [],
  );
  const toggleEditMode = useCallback(() => {
    setEditing(wasEditing => !wasEditing);
    setSelected(nothing);
  }, []);
  return useMemo(
    () => ({ editing, selected, toggle, toggleEditMode }),
    [editing, selected, toggle, toggleEditMode],
  );
}
