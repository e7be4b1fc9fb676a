import { createContext, type ReactNode, useContext, useMemo } from 'react';
import { View } from 'react-native';

interface NamedPlaces {
  note(name: string, view: View | null): void;
  show(name: string): void;
}

/** Of a page that can scroll to what its text calls by name, as "#below" does. */
export const NamedPlacesContext = createContext<NamedPlaces | undefined>(undefined);

/** `scrollTo` gets the distance from the window's top, in points. */
export const useNamedPlaces = (scrollTo: (top: number) => void): NamedPlaces =>
  useMemo(() => {
    const views = new Map<string, View>();
    return {
      note(name, view) {
        if (view) views.set(name, view);
        else views.delete(name);
      },
      show: name => views.get(name)?.measureInWindow((_x, y) => scrollTo(y)),
    };
  }, [scrollTo]);

export function NamedPlace({ name, children }: { name: string; children: ReactNode }) {
  const places = useContext(NamedPlacesContext);
  return places ? <View ref={view => places.note(name, view)}>{children}</View> : children;
}
