/** Checks of two fields that share one area for their messages. */
import { replaceParam } from '#legacy/runtime/fields/texts';

/** Runs before a message is written, for pages that have to make the area show. */
type OnError = (first: string | null, second: string, check?: string, isOneBlank?: boolean) => void;

const isHidden = (area: Element) => area.classList.contains('displayNone');

/** Whether both fields are filled. If not, the area says which one is missing. */
export function checkForNullField(
  first: HTMLInputElement,
  second: HTMLInputElement,
  bothMessage: string,
  firstMessage: string,
  secondMessage: string,
  onError: OnError,
  areaId: string,
): boolean {
  const blank = [first, second].filter(({ value }) => !value.trim());
  if (blank.length === 0) return true;
  const area = document.getElementById(areaId);
  if (area && isHidden(area)) {
    if (blank.length === 2) onError('', '', 'nullCheck');
    else onError('', '', 'nullCheck', true);
  }
  area?.replaceChildren(blank.length === 2 ? bothMessage : blank[0] === first ? firstMessage : secondMessage);
  return false;
}

/** Whether the text is neither too long nor too short. While the area shows a message, that one has to be mended first. */
export function checkForMinAndMaxCharLength(
  { value }: HTMLInputElement,
  minMessage: string,
  maxMessage: string,
  onError: OnError,
  areaId: string,
  max: number,
  min: number,
  check?: string,
): boolean {
  const area = document.getElementById(areaId);
  const { length } = value.trim();
  if (!area || !isHidden(area) || (length >= min && length <= max)) return true;
  onError(null, '', check);
  area.replaceChildren(length > max ? replaceParam(maxMessage, max) : replaceParam(minMessage, min));
  return false;
}
