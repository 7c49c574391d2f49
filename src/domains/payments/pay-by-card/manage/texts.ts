import { inject } from '@angular/core';
import { catchError, map, type Observable, of } from 'rxjs';
import { CommonService } from '#core/market/common-service';
import { AppStore } from '#core/stores/app-store';
import { type BusinessContent, loadBusinessContent } from '../business-content';

export { loadTexts, type Texts } from '../texts';

/** What the bank calls what is paid, for a component that is being made. Its screens do without, if they have to. */
export function loadNames(): Observable<Partial<BusinessContent>> {
  const { isTollwayMiscSubCategoryLocale } = inject(AppStore).getGlobalConfig().functionsEligible;
  const isTranslated = inject(CommonService).countryCode === 'ID' && isTollwayMiscSubCategoryLocale;
  return loadBusinessContent().pipe(
    map((names) => (isTranslated ? names : { ...names, Tollway_Misc_LocaleContent: [] })),
    catchError(() => of({})),
  );
}
