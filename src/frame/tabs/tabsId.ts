/** Screens find the tabs by this id, to hear when their tab is pressed again. */
export const FXAppTabs = 'FXAppTabs';
