import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { HelpPage } from '../parts/help-page';
import { TextSections } from '../parts/text-sections';
import { loadTexts } from '../texts';

/** The privacy policy or the licence agreement: the route's data names the page of texts. */
@Component({
  selector: 'legal-text',
  imports: [AsyncPipe, HelpPage, TextSections],
  template: `
    @if (texts$ | async; as texts) {
      <help-page [title]="texts.Hdr_Page"><text-sections [sections]="texts.Sections" /></help-page>
    }
  `,
})
export class LegalText {
  readonly texts$ = loadTexts(
    inject(ActivatedRoute).snapshot.data['page'] as 'PrivacyPolicy100' | 'ZorvEULA100',
  );
}
