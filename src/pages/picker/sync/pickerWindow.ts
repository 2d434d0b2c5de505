/** This page's window as the main process offers it; the other rooms of the picker use no other way. */
export const pickerWindow = () => api.colorPick;
