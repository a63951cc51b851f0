/*
 * Shows one attachment of a message by its content type: a picture that opens in MediaViewer, or a
 * tile that names any other kind. Whether a picture has failed is known to the parent: Picture
 * reports a failure through onError, the parent passes failed back, and a press on the tile calls
 * onRetry. Both calls carry the attachment's url, so the parent can tell which one is meant.
 */
import { StatusBar } from 'expo-status-bar';
import { memo, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { MessageAttachment } from '@/domain';
import { Pressable } from '@/platform/pressable';
import { RemoteImage } from '@/platform/remoteImage';
import { Glyph, T, useTokens, type GlyphName } from '@/ui';
import { threadMetrics } from '../threadMetrics';
import { MediaViewer } from './MediaViewer';
import { pictureSource, type PictureSource } from './pictureSource';

const PICTURE_LABEL = 'Message image';

type MessageMediaProps = {
  media: MessageAttachment;
  failed: boolean;
  onError(path: string): void;
  onRetry(path: string): void;
};

/** A picture, which opens; any other attachment is only named. */
export const MessageMedia = memo(function MessageMedia({
  media: { url, contentType },
  failed,
  onError,
  onRetry,
}: MessageMediaProps) {
  if (contentType.startsWith('audio/')) return <FileTile glyph="volume_up" label="Audio" />;
  if (contentType.startsWith('video/')) return <FileTile glyph="description" label="Video" />;
  // From here on the attachment is an image, so only images can show the failed state.
  if (!contentType.startsWith('image/')) return <FileTile glyph="description" label="Attachment" />;
  if (failed) {
    return (
      <Pressable
        role="button"
        aria-label="Image unavailable. Load it again"
        aria-live="polite"
        onPress={() => onRetry(url)}
      >
        <FileTile glyph="refresh" label="Image unavailable" alert />
      </Pressable>
    );
  }
  // The failed tile takes the place of Picture, so a retry mounts it afresh and its source is
  // fetched again.
  return <Picture path={url} onError={onError} />;
});

function Picture({ path, onError }: { path: string; onError(path: string): void }) {
  const { colors } = useTokens();
  const [source, setSource] = useState<PictureSource>();
  // A new onError function also runs this again, so the parent should pass the same one from
  // render to render.
  useEffect(() => {
    // A source that can't be made is reported just as an image that fails to load is, with the
    // path and not the source.
    pictureSource(path).then(setSource, () => onError(path));
  }, [path, onError]);

  // A modal keeps the status bar that it finds, so the bar turns light a frame before it opens.
  const [viewer, setViewer] = useState<'off' | 'status' | 'open'>('off');
  // A press sets "status", which renders the light bar; the next frame sets "open", which mounts
  // the modal. The cleanup drops that frame if the picture unmounts first.
  useEffect(() => {
    if (viewer !== 'status') return;
    const frame = requestAnimationFrame(() => setViewer('open'));
    return () => cancelAnimationFrame(frame);
  }, [viewer]);

  // The viewer also waits for the source: after a press that comes too early, it opens once the
  // source is there.
  return (
    <>
      <Pressable
        role="button"
        aria-label={PICTURE_LABEL}
        onPress={() => setViewer('status')}
        style={[styles.picture, { backgroundColor: colors.fill }]}
      >
        {source && (
          <RemoteImage {...source} fit="cover" style={{ flex: 1 }} onError={() => onError(path)} />
        )}
      </Pressable>
      {viewer !== 'off' && <StatusBar style="light" />}
      {viewer === 'open' && source && (
        <MediaViewer source={source} label={PICTURE_LABEL} onClose={() => setViewer('off')} />
      )}
    </>
  );
}

/**
 * With alert set, the label is announced as an alert, which the tiles for audio, video and other
 * files don't need.
 */
function FileTile({ glyph, label, alert }: { glyph: GlyphName; label: string; alert?: boolean }) {
  const { colors } = useTokens();
  return (
    <View style={[styles.tile, { backgroundColor: colors.them }]}>
      <Glyph name={glyph} size={18} color={colors.labelSecondary} />
      <T
        variant="bodyMedium"
        color="labelSecondary"
        role={alert ? 'alert' : undefined}
        style={{ flexShrink: 1 }}
      >
        {label}
      </T>
    </View>
  );
}

/**
 * The picture's size is fixed before anything loads, so the thread doesn't jump when the image
 * arrives.
 */
const styles = StyleSheet.create({
  picture: {
    width: threadMetrics.pictureWidth,
    height: threadMetrics.pictureHeight,
    maxWidth: '100%',
    borderRadius: threadMetrics.mediaRadius,
    overflow: 'hidden',
  },
  tile: {
    maxWidth: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingVertical: 12,
    paddingHorizontal: 16,
    borderRadius: threadMetrics.mediaRadius,
  },
});
