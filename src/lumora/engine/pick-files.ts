import { Observable } from 'rxjs';

/** Lets the customer pick files. Ends without a value when he takes none. */
export const pickFiles = (accept: string): Observable<{ readonly event: Event; readonly files: File[] }> =>
  new Observable((subscriber) => {
    const input = Object.assign(document.createElement('input'), { type: 'file', accept });
    input.style.display = 'none';
    input.addEventListener('change', (event) => {
      const files = [...(input.files ?? [])];
      if (files.length > 0) subscriber.next({ event, files });
      subscriber.complete();
    });
    input.addEventListener('cancel', () => subscriber.complete());
    document.body.append(input);
    input.click();
    return () => input.remove();
  });
