/** What the event tables of pages do with a press, before they do what it is for. */

export const globalEventPreventDefault = (event?: Event): void => event?.preventDefault();

export const globalEventStopPropagation = (event?: Event): void => event?.stopPropagation();

export const getTarget = ({ target }: Event): EventTarget | null => target;

/** Shows for a moment that the control has taken the press. Buttons do so by themselves. */
export const buttonPressed = (control: Element): void =>
  void control.animate({ opacity: [0.5, 1] }, { duration: 200 });
