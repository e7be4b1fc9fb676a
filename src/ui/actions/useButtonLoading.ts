import { useEffect, useRef, useState } from 'react';

/** The spinner of a pressed button ends with another label, or with an error of its own. */
export function useButtonLoading(label: string | undefined, error: unknown) {
  const [isLoading, setLoading] = useState(false);
  const last = useRef({ label, error });
  useEffect(() => {
    const { label: oldLabel, error: oldError } = last.current;
    last.current = { label, error };
    if (label !== oldLabel || (error && error !== oldError)) setLoading(false);
  }, [label, error]);
  return [isLoading, () => setLoading(true)] as const;
}
