/*
 * Runs one filter sheet for everything below it and shares its controls through a context. A
 * screen registers its drawing functions with setFilterProps, a chip calls showFilter with a view,
 * and the sheet draws what those functions return for it. The open state changes as soon as
 * closing begins, but the view is cleared only at onClosed, so the content doesn't vanish while
 * the sheet is still leaving.
 */
import { createContext, type ReactNode, useContext, useEffect, useMemo, useRef, useState } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { keyboard } from '@/platform/keyboard';
import { useTheme } from '@/store/useTheme';

import { AppBehindSheet } from '../modals/AppBehindSheet';
import { useLatest } from '../sharedHooks/useLatest';
import { useSessionEnd } from '../sharedHooks/useSessionEnd';
import type { SheetHandle } from '../sheets/BottomSheet';
import { ScrollableModal } from '../sheets/ScrollableModal';

type CloseFilter = (isSelection?: boolean) => void;

/** "mainFilter", "all", or the key of a choice within the filter. */
export type FilterView = string | null;

/** What the sheet draws for the filtered screen that has the focus. */
export interface FilterRegistration {
  renderContent?(view: FilterView, close: CloseFilter): ReactNode;
  renderHeader?(view: FilterView, close: CloseFilter): ReactNode;
  bottomSheetCallbackEnabled?: boolean;
  dismissKeyboardOnFilterModalOpen?: boolean;
  disableCardModalBG?: boolean;
}

interface HostCallbacks {
  bottomSheetOpenCallback?(): void;
  bottomSheetClosedCallback?(isBySelection: boolean): void;
}

/**
 * The optional members are those that the default context lacks, so code that may stand outside a
 * host must check for them.
 */
interface FilterBottomSheet {
  setFilterProps?(registration: FilterRegistration): void;
  showFilter(view: FilterView): void;
  closeFilter: CloseFilter;
  filterView?: FilterView;
  setCallbackProps?(callbacks: HostCallbacks): void;
}

const nothing = () => undefined;

export const FilterBottomSheetContext = createContext<FilterBottomSheet>({
  showFilter: nothing,
  closeFilter: nothing,
});

export const useFilterBottomSheet = () => useContext(FilterBottomSheetContext);

interface PartProps {
  render: FilterRegistration['renderContent'];
  view: FilterView;
  close: CloseFilter;
}

/**
 * render is called as a function and not used as a component: a new function from the screen then
 * updates the content, where a new component type would mount it afresh and lose its state.
 */
const SheetPart = ({ render, view, close }: PartProps) => render?.(view, close) ?? null;

/** Owns the app's one filter sheet, before which the whole app steps back. */
export function FilterSheetHost({ children }: { children?: ReactNode }) {
  const { colors } = useTheme();
  const insets = useSafeAreaInsets();
  const sheet = useRef<SheetHandle>(null);
  const callbacks = useRef<HostCallbacks>({});
  const isBySelection = useRef(false);
  const [isOpen, setOpen] = useState(false);
  const [filterView, setView] = useState<FilterView>(null);
  const [registration, setFilterProps] = useState<FilterRegistration>({});
  const current = useLatest(registration);

  // These functions stay the same when the view or the registration changes, so effects that
  // depend on them don't run again. That is why the registration is read through current.
  const controls = useMemo(
    () => ({
      setFilterProps,
      showFilter(view: FilterView) {
        // Without a view the sheet opens on the one it had.
        if (view) setView(view);
        setOpen(true);
        if (current.current.dismissKeyboardOnFilterModalOpen) keyboard.dismiss();
        sheet.current?.open();
      },
      closeFilter(isSelection?: boolean) {
        // Anything but true counts as no selection, so an event passed by a press handler does no
        // harm. It is set before the state changes because the effect below reads it afterwards.
        isBySelection.current = isSelection === true;
        setOpen(false);
        sheet.current?.close();
      },
      setCallbackProps(given: HostCallbacks) {
        callbacks.current = given;
      },
    }),
    [current],
  );
  const value = useMemo(() => ({ ...controls, filterView }), [controls, filterView]);

  useSessionEnd(controls.closeFilter);

  const wasOpen = useRef(false);
  useEffect(() => {
    // Both start as false, so mounting reports nothing. The change is noted before the next check,
    // and one that happens while callbacks are disabled isn't reported later.
    if (wasOpen.current === isOpen) return;
    wasOpen.current = isOpen;
    if (!current.current.bottomSheetCallbackEnabled) return;
    if (isOpen) callbacks.current.bottomSheetOpenCallback?.();
    else callbacks.current.bottomSheetClosedCallback?.(isBySelection.current);
  }, [isOpen, current]);

  // onClose also covers a closing that didn't go through closeFilter. After closeFilter the state
  // is false already, and setting it again changes nothing.
  return (
    <FilterBottomSheetContext value={value}>
      <AppBehindSheet isOpen={isOpen} enabled={!registration.disableCardModalBG}>
        {children}
      </AppBehindSheet>
      <ScrollableModal
        ref={sheet}
        bottomEdgeAdjusted
        panGestureEnabled={false}
        modalStyle={{ backgroundColor: colors.filterBottomSheetBg }}
        modalTopOffset={insets.top}
        onClose={() => setOpen(false)}
        onClosed={() => setView(null)}
        HeaderComponent={
          <SheetPart render={registration.renderHeader} view={filterView} close={controls.closeFilter} />
        }
      >
        <SheetPart render={registration.renderContent} view={filterView} close={controls.closeFilter} />
      </ScrollableModal>
    </FilterBottomSheetContext>
  );
}
