import { texts } from './texts';

/** Lets entries of the list below the label be deleted, or ends that. */
export function showTrashIcon(label: HTMLElement): void {
  const isDeleting = label.classList.toggle('delLabel');
  label.classList.toggle('doneLabel', !isDeleting);
  label.textContent = isDeleting ? texts.done : texts.delete;
  const step = label.closest('.step');
  for (const icon of step?.querySelectorAll<HTMLElement>('.showTrashBin') ?? []) icon.hidden = !isDeleting;
  for (const icon of step?.querySelectorAll('.showCehvron') ?? [])
    icon.classList.toggle('displayNone', isDeleting);
}
