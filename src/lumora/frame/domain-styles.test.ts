/*
 * Runs `DomainStyles` with a mocked `append`, so links are recorded but never attached, and the
 * failed download is an error event sent by hand.
 */
import { TestBed } from '@angular/core/testing';
import { expect, it, vi } from 'vitest';
import { ServiceConfigService } from '#core/calls/service-config';
import { DomainStyles } from './domain-styles';

it("adds a domain's sheet once, and again after a download that failed", () => {
  const domainCssUrl = '/{DOMAIN_NAME}/{DOMAIN_NAME}.css';
  vi.spyOn(TestBed.inject(ServiceConfigService), 'getLumoraConfig').mockReturnValue({ domainCssUrl });
  const append = vi.spyOn(document.head, 'append').mockReturnValue();
  const links = () => append.mock.calls.flat() as HTMLLinkElement[];
  const styles = TestBed.inject(DomainStyles);

  styles.loadCSS('cards');
  styles.loadCSS('cards');
  expect(links().map((link) => link.getAttribute('href'))).toEqual(['/cards/cards.css']);
  // The handler forgets "cards", so the third call makes the second link.
  links()[0]?.dispatchEvent(new Event('error'));
  styles.loadCSS('cards');
  expect(links()).toHaveLength(2);
});
