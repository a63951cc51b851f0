/// <reference types="expo/types/metro-require" />
import { Link, type Href } from 'expo-router';
import { T } from '@/ui';
import { KitPage } from '../KitPage';

/**
 * The bundler lists this folder without its subfolders, so './call-pieces.tsx' becomes
 * 'call-pieces'. The pattern takes only lower-case letters and hyphens: a file with a digit in its
 * name would get no link.
 */
const pages = require
  .context('.', false, /^\.\/[a-z-]+\.tsx$/)
  .keys()
  .map((file) => file.slice('./'.length, -'.tsx'.length))
  .filter((page) => page !== 'index');

export default function KitIndex() {
  return (
    <KitPage title="Kit">
      {pages.map((page) => (
        <Link key={page} href={`/${page}` as Href}>
          <T variant="titleMedium" color="tintText" style={{ textTransform: 'capitalize' }}>
            {page}
          </T>
        </Link>
      ))}
    </KitPage>
  );
}
